/*
 * Turns the property's text into a colour and draws a picker where it can be changed, otherwise a
 * patch or nothing.
 */
import { BaseComponentBuilder } from '@/builders/contract';
import { ColorPicker } from './ColorPicker';
import { Swatch } from './Swatch';

/** A patch of the property's colour. In write mode it opens a palette. */
export class ColorPickerBuilder extends BaseComponentBuilder {
  override build() {
    const { stagedValue, property, propDef, label } = this.data;
    const text = this.resolveTextValue(stagedValue, property, propDef).trim().toLowerCase();
    // Without the sign all six digits are needed, so '#ff' becomes '#0000ff' but '255' is no
    // colour.
    const color = /^#[\da-f]{1,6}$|^[\da-f]{6}$/.test(text) ? this.getColor(text) : undefined;
    const onChange = this.getChangeHandler();
    if (onChange) return this.draw(ColorPicker, { color, label, subject: this.subject, onChange });
    return color ? this.draw(Swatch, { color, size: 18 }) : null;
  }
}
