import type * as wire from '@/sdk/wire';
import { Record } from './Record';
import { RecordDef } from './RecordDef';

export interface SideEffectsResponse {
  record?: Record;
  /** Only when the change also made properties writable or read-only. */
  recordDef?: RecordDef;
}

export function toSideEffectsResponse(json: wire.SideEffectsResponse): SideEffectsResponse {
  const { record, recordDef } = json;
  return { ...json, record: record && Record.fromJSON(record), recordDef: recordDef && RecordDef.fromJSON(recordDef) };
}
