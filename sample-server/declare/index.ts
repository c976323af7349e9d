export { Refusal } from '../Refusal';
export { tag } from '../tag';
export * from './builders';
export { Content } from './Content';
export { field } from './field';
export * from './outcomes';
export type * from './types';
