import { TextFieldBuilder } from './TextFieldBuilder';

/** Dates and times are typed, year first; there is no picker yet. */
export class DateTimeBuilder extends TextFieldBuilder {}
