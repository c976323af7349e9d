/*
 * Offers the values of a loader as suggestions and hands the chosen one to the inherited change
 * handler. A field with no loader, no drop-down entry and no object reference falls back to the
 * plain text input of the parent class. A combo box also borrows that parent's input props, so
 * typed and chosen values reach the same handler.
 */
import type { AutoCompleteProps, Suggestion } from '@/components/kit';
import { ThemedAutoComplete } from '@/components/platform/themed/ThemedAutoComplete';
import { serviceFactory } from '@/core/services/serviceFactory';
import { uiHelper } from '@/core/uiHelper';
import type { PropertyValue } from '@/sdk';
import { keyOfValue } from './keyOfValue';
import { pickerFieldStyles } from './pickerFieldStyles';
import { TextFieldBuilder } from './TextFieldBuilder';

/**
 * A value out of those that the server offers; a combo box takes typed text as well. Where no values can be had,
 * a drop-down and a coded value are only shown, and all else is typed.
 */
export class DropDownBuilder extends TextFieldBuilder {
  override build() {
    const { property, propDef, viewDef, label, availableValuesLoader: load } = this.data;
    if (!load && !viewDef?.isDropDownEntryMethod && !propDef?.isObjRefType) return super.build();

    const change = this.getChangeHandler();
    return this.draw(ThemedAutoComplete, {
      'aria-label': label,
      subject: this.subject,
      text: this.textOf(property?.value),
      selectedKey: keyOfValue(property?.value),
      emptyItem: { key: '', text: serviceFactory.lang.controls.emptyChoice, data: null },
      itemsResolver: load && (async () => this.toItems(await load())),
      // The empty item carries null as its data, so choosing it writes null.
      onSelect: ({ data }) => change?.(data as PropertyValue),
      contextStyles: pickerFieldStyles(this.splitStyle(), this.props),
      ...(this.takesText && this.comboBoxProps()),
    });
  }

  private get takesText() {
    return Boolean(this.data.availableValuesLoader && this.data.viewDef?.isComboBoxEntryMethod);
  }

  /**
   * The ref is lifted out of the input props because the auto-complete takes it as a prop of its
   * own.
   */
  private comboBoxProps(): AutoCompleteProps {
    const { ref, ...inputProps } = this.buildInputProps();
    const change = this.getChangeHandler();
    const isCoded = this.data.propDef?.isObjRefType;
    // An emptied text becomes null for an object reference, while other types receive the empty
    // string.
    return { ref, inputProps, onChangeText: (text) => change?.(isCoded && !text ? null : text) };
  }

  private toItems(values: PropertyValue[] = []): Suggestion[] {
    // Values that format to an empty text are dropped, or they would stand as blank rows.
    return values.map((data) => ({ key: keyOfValue(data), text: this.textOf(data), data })).filter(({ text }) => text);
  }

  private textOf(value: PropertyValue) {
    const { propDef } = this.data;
    // Where the user may type, a value is shown in the form for writing, not the one for reading.
    if (this.takesText) return uiHelper.formatPropertyForWrite({ value }, propDef);
    if (typeof value === 'boolean') return serviceFactory.lang.generic[value ? 'yes' : 'no'];
    return uiHelper.formatPropertyForRead({ value }, propDef);
  }
}
