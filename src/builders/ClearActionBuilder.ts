import { BaseComponentBuilder } from './contract';

/** The place of the icon for emptying the value. It shows nothing yet. */
export class ClearActionBuilder extends BaseComponentBuilder {}
