/*
 * Wraps the `Record` constructor in a function taking an id, properties and optional annotations.
 */
import type { Annotation } from './Annotated';
import type { Property } from './Property';
import { Record } from './Record';

export const RecordUtil = {
  newRecord: (id: string, properties: readonly Property[], annotations?: Annotation[]) =>
    new Record(id, properties, annotations),
};
