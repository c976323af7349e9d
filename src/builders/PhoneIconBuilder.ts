import { BaseComponentBuilder } from './contract';

/** The place of the icon for calling. It shows nothing yet. */
export class PhoneIconBuilder extends BaseComponentBuilder {}
