/*
 * Pairs a record's property with the definition of the same name and formats it for reading.
 */
import type { Record, RecordDef } from '@/sdk';
import { formatPropertyForRead } from './formatPropertyForRead';

export const formatForRead = (record: Record, recordDef: RecordDef, propertyName: string) =>
  formatPropertyForRead(record.propAtName(propertyName), recordDef.propDefAtName(propertyName));
