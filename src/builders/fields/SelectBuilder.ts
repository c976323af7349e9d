import { BaseComponentBuilder } from '@/builders/contract';

/** Adds nothing beside a drop-down: the field has the arrow that opens its list inside its own frame. */
export class SelectBuilder extends BaseComponentBuilder {}
