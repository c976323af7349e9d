import { BaseComponentBuilder } from './contract';

/** The place of the icon for picking a colour. It shows nothing yet. */
export class ColorPickerBuilder extends BaseComponentBuilder {}
