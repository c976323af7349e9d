/*
 * Keeps the entries of a page as they were sent and makes records of them on demand. `records`
 * converts them once without definitions and keeps that array, while `recordsTypedBy` builds a new
 * array on every call.
 */
import type * as wire from '@/sdk/wire';
import { Property } from './Property';
import { QueuedEdit, type QueuedEditJson } from './QueuedEdit';
import { Record } from './Record';
import type { RecordDef } from './RecordDef';
import { typedProperty } from './typedByDefinitions';

/** One page of a list, or its column statistics. */
export class RecordSet {
  readonly type: wire.RecordSet['type'] = 'mokt.api.dialog.RecordSet';
  private untyped?: Record[];

  constructor(
    private readonly sent: readonly (wire.DataRecord | QueuedEditJson)[],
    readonly hasMore = false,
    readonly defaultActionId?: string | null,
    /** Why there are no records, when that is not for want of any. */
    readonly notice?: string,
  ) {}

  static fromJSON(this: void, json: Partial<wire.RecordSet>) {
    return new RecordSet(json.records ?? [], json.hasMore === true, json.defaultActionId, json.notice);
  }

  get records() {
    return (this.untyped ??= this.recordsTypedBy());
  }

  recordsTypedBy(recordDef?: RecordDef) {
    const convert = ({ properties }: wire.DataRecord) =>
      properties?.map((json) => typedProperty(Property.fromJSON(json), recordDef)) ?? [];
    // A `record` member marks a queued edit, which is made without `convert`, so `recordDef` has
    // no effect on it here. The order of the entries stays as sent.
    return this.sent.map((json) => ('record' in json ? QueuedEdit.of(json) : Record.deferred(json, convert)));
  }
}
