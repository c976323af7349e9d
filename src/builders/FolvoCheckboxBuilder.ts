/*
 * Draws a box whose tick comes from comparing the property's value with the value the box stands
 * for. Both pass through `inOwnType` and then `comparable`, so a raw setting and a parsed value
 * meet in one form. A press reports the opposite value through the inherited handler; without a
 * handler the box gets no `onChange`.
 */
import { FolvoCheckbox } from '@/components/kit';
import { CodeRef, Property, propertyFormatter, type PropertyValue } from '@/sdk';
import { BaseComponentBuilder } from './contract';

/** A box of a Folvo form. It stands for one value of its property: its `checkedValue`, or true. */
export class FolvoCheckboxBuilder extends BaseComponentBuilder {
  override build() {
    const { property, propDef, label } = this.data;
    const { folvoCheckbox } = this.props.contextStyles ?? {};
    const checkedValue = this.inOwnType(folvoCheckbox?.checkedValue ?? true);
    const checked = comparable(this.inOwnType(property?.value)) === comparable(checkedValue);
    // A boolean flips, so unticking a box that stands for false reports true. A value of another
    // type is emptied with null.
    const uncheckedValue = propDef?.isBooleanType ? !checkedValue : null;
    const change = this.getChangeHandler();
    return this.draw(FolvoCheckbox, {
      'aria-label': label,
      checked,
      onChange: change && (() => change(checked ? uncheckedValue : checkedValue)),
      contextStyles: { folvoCheckbox, container: this.splitStyle().container },
    });
  }

  private inOwnType(value: PropertyValue) {
    const { propDef } = this.data;
    if (propDef?.isCodeRefType && typeof value === 'string') return new CodeRef(value, value);
    return propertyFormatter.parse(value, propDef);
  }
}

const comparable = (value: PropertyValue) => String(Property.valueForCompare(value) ?? '');
