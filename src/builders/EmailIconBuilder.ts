import { BaseComponentBuilder } from './contract';

/** The place of the icon for writing a mail. It shows nothing yet. */
export class EmailIconBuilder extends BaseComponentBuilder {}
