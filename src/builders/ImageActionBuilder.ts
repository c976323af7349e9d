import { BaseComponentBuilder } from './contract';

/** The place of the icon for a field's own action. It shows nothing yet. */
export class ImageActionBuilder extends BaseComponentBuilder {}
