import { BaseComponentBuilder } from './contract';

/** The place of the icon for scanning a bar code. It shows nothing yet. */
export class BarCodeIconBuilder extends BaseComponentBuilder {}
