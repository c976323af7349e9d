import { TextLabelBuilder } from './TextLabelBuilder';

/** Shows a picture's address as text; the picture is not drawn yet. */
export class ImageBuilder extends TextLabelBuilder {}
