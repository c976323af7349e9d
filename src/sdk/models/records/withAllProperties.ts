import type { Record } from './Record';
import type { RecordDef } from './RecordDef';

/** A server may leave the empty values out of a record. */
export function withAllProperties(record: Record, recordDef: RecordDef) {
  const missing = recordDef.propNames.filter((name) => !record.propAtName(name));
  return missing.length > 0
    ? record.withProperties(missing.flatMap((name) => recordDef.emptyPropAtName(name) ?? []))
    : record;
}
