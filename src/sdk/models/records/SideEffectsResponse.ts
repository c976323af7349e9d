import type { Record } from './Record';
import type { RecordDef } from './RecordDef';

export interface SideEffectsResponse {
  record?: Record;
  /** Only when the change also made properties writable or read-only. */
  recordDef?: RecordDef;
}
