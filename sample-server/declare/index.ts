export { Refusal } from '../Refusal';
export * from './builders';
export { Content } from './Content';
export { field } from './field';
export * from './outcomes';
export type * from './types';
