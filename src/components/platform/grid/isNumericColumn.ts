import type { Column, RecordDef } from '@/sdk';

/** Amounts stand at the right of their column; a number that is a name, such as a year, does not. */
export function isNumericColumn({ propertyName }: Column, recordDef?: RecordDef) {
  const definition = recordDef?.propDefAtName(propertyName);
  return Boolean(definition?.isNumericType && !definition.isUnformattedNumericType);
}
