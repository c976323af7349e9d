import type * as wire from '@/sdk/wire';
import type { Property } from './Property';
import { Record } from './Record';

export interface QueuedEditJson {
  id: string;
  record: { _enclosedJsonObject: wire.DataRecord };
  largeProperties?: string[];
  passwords?: string[];
  recordId?: string;
  formKey?: number;
}

/** A row of the briefcase's list of queued edits. Its id names the edit, not the edited record. */
export class QueuedEdit extends Record {
  private constructor(
    id: string,
    readonly record: Record,
    /** The names of the pictures and files that go with it. */
    readonly largeProperties: readonly string[],
    private readonly passwords: readonly string[],
    /** The same in all parts of one new record. */
    readonly newRecordKey?: number,
  ) {
    // With the record's properties as its own, a row counts as changed when its error has.
    super(id, record.properties);
  }

  static of({ id, record, largeProperties = [], passwords = [], recordId, formKey }: QueuedEditJson) {
    const entered = Record.fromJSON(record._enclosedJsonObject);
    const isNew = (recordId ?? entered.id) === 'null';
    return new QueuedEdit(id, entered, largeProperties, passwords, isNew ? formKey : undefined);
  }

  /** Edits of earlier versions tell it by the format alone. */
  isPassword({ name, format }: Property) {
    return format === 'password' || this.passwords.includes(name);
  }
}
