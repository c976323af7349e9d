import type * as wire from '@/sdk/wire';
import { Record } from './Record';

export interface QueuedEditJson {
  id: string;
  record: { _enclosedJsonObject: wire.DataRecord };
}

/** A row of the briefcase's list of edits that wait to be sent. Its id names the edit, not the edited record. */
export class QueuedEdit extends Record {
  private constructor(
    id: string,
    readonly record: Record,
  ) {
    // With the record's properties as its own, a row counts as changed when its error has.
    super(id, record.properties);
  }

  static of({ id, record }: QueuedEditJson) {
    return new QueuedEdit(id, Record.fromJSON(record._enclosedJsonObject));
  }
}
