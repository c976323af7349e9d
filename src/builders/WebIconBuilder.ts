import { BaseComponentBuilder } from './contract';

/** The place of the icon for opening a web address. It shows nothing yet. */
export class WebIconBuilder extends BaseComponentBuilder {}
