/*
 * Makes the builders with which dialogs declare their fields. `kind` takes the defaults of a
 * property and returns a function that takes a label and options, and `textKind` and `largeKind`
 * only fill in the defaults that their groups share. Each call of a builder gives a new field, so
 * fields do not share their definitions.
 */
import type { Field } from './types';

type Options = Omit<Partial<Field>, 'definition'> & { definition?: Partial<Field['definition']> };

/**
 * The options are spread first, so that the merged `definition` and `cell` replace the partial
 * ones in them. Within these two the caller's members win one by one: `field.text('Name', {
 * definition: { length: 40 } })` changes the length and keeps the type.
 */
const kind =
  (definition: Field['definition'], cell?: Field['cell']) =>
  (label?: string, options: Options = {}): Field => ({
    ...options,
    label,
    definition: { ...definition, ...options.definition },
    cell: { ...cell, ...options.cell },
  });

const textKind = (semanticType: string, format: string, length = 255) =>
  kind({ propertyType: 'string', semanticType, format, length });

const largeKind = (semanticType: string, contentType: string) =>
  kind({ propertyType: 'string', semanticType, format: 'byte', contentType });

/** One builder for each kind of property: `field.date('Due', { isRequired: true })`. */
export const field = {
  text: kind({ propertyType: 'string', semanticType: 'NAME', length: 255 }),
  textBlock: textKind('TEXT_BLOCK', 'text-block', 2000),
  password: textKind('PASSWORD', 'password'),
  email: textKind('EMAIL', 'email'),
  phone: textKind('TELEPHONE', 'telephone', 40),
  url: textKind('URL', 'url'),
  barcode: textKind('BARCODE', 'barcode'),
  nfc: textKind('NFC', 'nfc'),
  color: textKind('COLOR', 'color'),
  boolean: kind({ propertyType: 'boolean' }),
  integer: kind({ propertyType: 'int', format: 'int', scale: 0 }),
  decimal: kind({ propertyType: 'decimal', format: 'decimal', scale: 2 }),
  date: kind({ propertyType: 'string', format: 'date' }),
  time: kind({ propertyType: 'string', format: 'time' }),
  dateTime: kind({ propertyType: 'string', format: 'date-time' }),
  code: kind({ propertyType: 'object', format: 'code-ref' }, { entryMethod: 'DROP_DOWN' }),
  position: kind({ propertyType: 'object' }),
  picture: largeKind('LARGE_PROPERTY', 'image/png'),
  file: largeKind('LARGE_PROPERTY', 'application/octet-stream'),
  signature: largeKind('USER_SIGNATURE', 'image/png'),
};
