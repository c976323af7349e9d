import { BaseComponentBuilder } from './contract';

/** The place of the icon for opening the list of values. It shows nothing yet. */
export class SelectBuilder extends BaseComponentBuilder {}
