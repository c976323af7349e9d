import type * as wire from '@/sdk/wire';
import { JsonVisitor, type Visitable } from './JsonVisitor';
import { RecordVisitor } from './RecordVisitor';

/** A subclass names the visitor of its records, and makes it in `visitorOf`. */
export class RecordSetVisitor<Row extends RecordVisitor = RecordVisitor> extends JsonVisitor<wire.RecordSet> {
  constructor(value: Visitable) {
    super('RecordSetVisitor', value, 'a RecordSet');
    const { records } = this._enclosedJsonObject;
    if (!records) throw new Error('Invalid record set -- missing records field');
    if (!Array.isArray(records)) throw new Error('Invalid record set -- records field is not an array');
  }

  static emptyRecordSetVisitor<Visitor>(this: new (value: Visitable) => Visitor) {
    return new this({
      defaultActionId: null,
      records: [],
      hasMore: false,
      type: 'mokt.api.dialog.RecordSet',
    });
  }

  /** A stored record keeps its place and its set of fields; only their values change. */
  addOrUpdateRecord(recordVisitor: RecordVisitor) {
    this.put(recordVisitor.copyAsJsonObject(), this.recordAt(recordVisitor.visitRecordId()));
  }

  addOrUpdateAllRecords(other: RecordSetVisitor) {
    // Reversed, so that of two records with one id the first is found.
    const stored = new Map([...this._enclosedJsonObject.records].reverse().map((record) => [record.id, record]));
    for (const recordVisitor of other.visitRecords()) {
      const copy = recordVisitor.copyAsJsonObject();
      this.put(copy, stored.get(copy.id));
      if (!stored.has(copy.id)) stored.set(copy.id, copy);
    }
  }

  visitRecordAtId(recordId: string) {
    const record = this.recordAt(recordId);
    return record ? this.visitorOf(record) : null;
  }

  /** The list is read afresh at each step, so it may be replaced during the walk. */
  *visitRecords() {
    for (let index = 0; index < this.recordCount(); index++)
      yield this.visitorOf(this._enclosedJsonObject.records[index]);
  }

  recordCount() {
    return this._enclosedJsonObject.records.length;
  }

  protected visitorOf(record: Visitable) {
    return new RecordVisitor(record) as Row;
  }

  private recordAt(recordId: string) {
    return this._enclosedJsonObject.records.find(({ id }) => id === recordId);
  }

  private put(record: wire.DataRecord, stored?: wire.DataRecord) {
    if (!stored) this._enclosedJsonObject.records.push(record);
    else for (const field of Object.keys(stored)) Reflect.set(stored, field, Reflect.get(record, field));
  }

  // For documents and products that build on this; nothing here calls these.

  static addOrUpdateRecord(value: Visitable, recordVisitor: RecordVisitor) {
    return new RecordSetVisitor(value).addOrUpdateRecord(recordVisitor);
  }

  /** Carries over the values that are not empty, zero or false. A record that is not in the set is not added. */
  addOrUpdateRecordProperties(recordVisitor: RecordVisitor) {
    const { id, properties } = recordVisitor.copyAsJsonObject();
    const values = new Map(
      properties.filter(({ name, value }) => name && value).map(({ name, value }) => [name, value]),
    );
    for (const property of this.recordAt(id)?.properties ?? [])
      property.value = values.get(property.name) ?? property.value;
  }

  /** Keeps only the records after the given one; none when the set does not hold it. */
  fromRecordId(recordId?: string | null) {
    const recordSet = this._enclosedJsonObject;
    if (recordId) {
      const index = recordSet.records.findIndex(({ id }) => id === recordId);
      recordSet.records = index < 0 ? [] : recordSet.records.slice(index + 1);
    }
    return recordSet.records;
  }

  visitAndClearRecords() {
    this._enclosedJsonObject.records = [];
  }

  visitHasMore() {
    return this._enclosedJsonObject.hasMore;
  }

  visitAndSetHasMore(hasMore: boolean) {
    this._enclosedJsonObject.hasMore = hasMore;
  }
}
