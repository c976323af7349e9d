import type * as wire from '@/sdk/wire';
import { Record } from './Record';

/** One page of a list, or its column statistics. */
export class RecordSet {
  readonly type: wire.RecordSet['type'] = 'mokt.api.dialog.RecordSet';

  constructor(
    readonly records: Record[],
    readonly hasMore = false,
    readonly defaultActionId?: string | null,
  ) {}

  static fromJSON(this: void, json: Partial<wire.RecordSet>) {
    const records = (json.records ?? []).map(Record.deferred);
    return new RecordSet(records, json.hasMore === true, json.defaultActionId);
  }
}
