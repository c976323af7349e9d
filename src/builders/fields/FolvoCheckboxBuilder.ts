/*
 * Draws a checkbox that compares the property with one value and writes that value or its
 * opposite. Both sides are first brought into the property's own type, then compared by key, so a
 * configured text can match a typed value.
 */
import { BaseComponentBuilder } from '@/builders/contract';
import { FolvoCheckbox } from '@/components/kit';
import { CodeRef, ObjectRef, parseValue, type PropertyValue } from '@/sdk';
import { keyOfValue } from './keyOfValue';

/** A box of a Folvo form. It stands for one value of its property: its `checkedValue`, or true. */
export class FolvoCheckboxBuilder extends BaseComponentBuilder {
  override build() {
    const { property, propDef, label } = this.data;
    const { folvoCheckbox } = this.props.contextStyles ?? {};
    const checkedValue = this.inOwnType(folvoCheckbox?.checkedValue ?? true);
    const checked = keyOfValue(this.inOwnType(property?.value)) === keyOfValue(checkedValue);
    // A boolean property has an opposite: a box whose checkedValue is false writes true when
    // unchecked. Other types are emptied with null.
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
    if (!propDef || value === undefined || typeof value === 'object') return value;
    // A box without a checkedValue on a numeric property turns true into "1", which is then parsed
    // as a number.
    const text = String(value === true && propDef.isNumericType ? 1 : value);
    if (propDef.isCodeRefType) return new CodeRef(text, text);
    return propDef.isObjRefType ? new ObjectRef(text, text) : parseValue(text, propDef);
  }
}
