/*
 * Converts a row into a wire record with one property per declared field, labelled or not, and
 * annotations computed from the row.
 */
import type * as wire from '../../src/sdk/wire';
import { type Annotations, Content, type RecordsDeclaration, type Row } from '../declare';
import { tag } from '../tag';

export const toRecord = ({ name: dialogName, fields, annotate }: RecordsDeclaration, row: Row): wire.DataRecord => ({
  type: tag('Record'),
  id: row.id,
  dialogName,
  dialogAlias: dialogName,
  annotations: toAnnotations(annotate?.(row)),
  properties: Object.entries(fields).map(([name, field]) => {
    // A field that the row lacks is still sent, as null.
    const value = row[name] ?? null;
    return {
      type: tag('Property'),
      name,
      value: value instanceof Content ? announce(value) : value,
      format: field.definition.format ?? null,
      annotations: toAnnotations(field.annotate?.(row)),
    };
  }),
});

/**
 * Announces large content without its bytes: hasMore tells the client to fetch them in chunks.
 */
const announce = ({ contentType }: Content): wire.LargeProperty => ({
  type: tag('LargeProperty'),
  contentType,
  hasMore: true,
  value: null,
});

const toAnnotations = (annotations: Annotations = {}): wire.Annotation[] =>
  Object.entries(annotations).map(([name, value]) => ({ type: tag('Annotation'), name, value }));
