/*
 * Pairs a record's property with the definition of the same name and formats it for writing.
 */
import type { Record, RecordDef } from '@/sdk';
import { formatPropertyForWrite } from './formatPropertyForWrite';

export const formatForWrite = (record: Record, recordDef: RecordDef, propertyName: string) =>
  formatPropertyForWrite(record.propAtName(propertyName), recordDef.propDefAtName(propertyName));
