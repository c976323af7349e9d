/*
 * Holds unsaved edits beside the rows they belong to and merges them in when a value is read or
 * saved. Uploads arrive through writeChunk and wait in drafts; store lays the submitted properties
 * over them, validates the result and only then changes the row. Subclasses decide through rowAt
 * which row an id means.
 */
import { Buffer } from 'node:buffer';
import type * as wire from '../../src/sdk/wire';
import { Content, type RecordsDeclaration, type Row, type Values } from '../declare';
import { found } from '../found';
import { Refusal } from '../Refusal';
import { tag } from '../tag';
import { OpenDialog } from './OpenDialog';

/** What details and lists share: fields, large properties, and edits that wait for a save. */
export abstract class OpenRecords<
  Declared extends RecordsDeclaration = RecordsDeclaration,
> extends OpenDialog<Declared> {
  /** What uploads and side effects have brought since the last save, by row id. */
  protected readonly drafts = new Map<string, Values>();

  readChunk(name: string, { recordId, sequence }: wire.ReadLargePropertyParameters): wire.LargeProperty {
    const content = this.drafted(this.rowAt(recordId))[name];
    return content instanceof Content
      ? content.chunk(sequence)
      : { type: tag('LargeProperty'), value: '', hasMore: false };
  }

  writeChunk(name: string, { recordId, value, contentType, append }: wire.WriteLargePropertyParameters) {
    const row = this.rowAt(recordId);
    const earlier = this.drafted(row)[name];
    // Appending continues from the draft or, without one, from the content that the row already
    // has. Otherwise the upload starts afresh.
    const start = append && earlier instanceof Content ? [earlier.bytes] : [];
    const bytes = Buffer.concat([...start, Buffer.from(value, 'base64')]);
    const type = contentType ?? this.fieldAt(name).definition.contentType ?? 'application/octet-stream';
    // An empty upload is drafted as null rather than left out, so that it hides the row's present
    // content and clears it on saving.
    this.draft(row, { [name]: bytes.length > 0 ? new Content(bytes, type) : null });
  }

  availableValues(name: string, pendingWrites?: wire.DataRecord) {
    const { choices = [] } = this.fieldAt(name);
    if (Array.isArray(choices)) return choices;
    // Computed choices see the row as the user does: stored values, then drafts, then the edits
    // sent with this request.
    return choices({ ...this.drafted(this.rowAt(pendingWrites?.id)), ...this.valuesIn(pendingWrites) });
  }

  protected fieldAt(name: string) {
    // Looking in a Map finds own fields only, so an inherited name such as "constructor" ends as
    // not found.
    return found(new Map(Object.entries(this.declared.fields)).get(name), `Property ${name}`);
  }

  protected isLarge(name: string) {
    return this.fieldAt(name).definition.format === 'byte';
  }

  protected labelledFields() {
    return Object.entries(this.declared.fields).filter(([, { label }]) => label !== undefined);
  }

  /** Large properties are left out: their content comes in chunks only. */
  protected valuesIn(record?: wire.DataRecord): Values {
    const written = (record?.properties ?? []).filter(({ name }) => !this.isLarge(name));
    return Object.fromEntries(written.map(({ name, value }) => [name, value]));
  }

  protected draft(row: Row, values: Values) {
    this.drafts.set(row.id, { ...this.drafts.get(row.id), ...values });
  }

  protected drafted(row: Row): Row {
    // The id comes last, so that no drafted value can change which row this is.
    return { ...row, ...this.drafts.get(row.id), id: row.id };
  }

  /** Stores all edits of the row, or none of them. */
  protected store(row: Row, record: wire.DataRecord) {
    // The checks below work on this copy. Any of them can throw, and the row is still untouched
    // then.
    const next: Row = { ...this.drafted(row), ...this.valuesIn(record), id: row.id };
    // Null, undefined and empty text count as missing, while 0 and false pass. The missing fields
    // are reported together; a bad number below stops at the first.
    const children = this.labelledFields()
      .filter(([name, { isRequired }]) => isRequired && (next[name] ?? '') === '')
      .map(([, { label }]) => new Refusal(`${label} is required`).body);
    if (children.length > 0) throw new Refusal('The record is incomplete', { children });
    for (const [name, { label, definition }] of this.labelledFields()) {
      const isNumeric = definition.format === 'int' || definition.format === 'decimal';
      if (isNumeric && Number.isNaN(Number(next[name] ?? 0))) throw new Refusal(`${label} must be a number`);
    }
    this.declared.check?.(next);
    // Changes the row object in place, so that whoever holds it sees the new values.
    Object.assign(row, next);
    this.drafts.delete(row.id);
  }

  protected describeRecords(isEditable: boolean): wire.RecordDef {
    // The definition is spread last and can override the flags derived here.
    const propertyDefs = Object.entries(this.declared.fields).map(([propertyName, field]): wire.PropertyDef => ({
      type: tag('PropertyDef'),
      propertyName,
      canCauseSideEffects: !!field.sideEffects,
      writeAllowed: isEditable && !field.isReadOnly,
      writeEnabled: isEditable && !field.isReadOnly,
      ...field.definition,
    }));
    return { type: tag('RecordDef'), propertyDefs };
  }

  protected actions() {
    return [...super.actions(), ...Object.values(this.declared.fields).flatMap(({ actions = [] }) => actions)];
  }

  protected abstract rowAt(id?: string): Row;
}
