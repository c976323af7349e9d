export { BaseComponentBuilder } from './BaseComponentBuilder';
export { componentBuilderFactory } from './componentBuilderFactory';
export { componentBuilderProvider, type ComponentBuilderTable } from './componentBuilderProvider';
export { componentBuilderTypes } from './componentBuilderTypes';
export type { ComponentProps } from './ComponentProps';
export { DialogComponentBuilder } from './DialogComponentBuilder';
export type { DialogProps } from './DialogProps';
export { folvoCellOf } from './folvoCellOf';
export { tabSequence } from './tabSequence';
