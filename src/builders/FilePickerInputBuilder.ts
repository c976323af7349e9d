import { TextLabelBuilder } from './TextLabelBuilder';

/** Only shows the property; a file cannot be picked yet. */
export class FilePickerInputBuilder extends TextLabelBuilder {}
