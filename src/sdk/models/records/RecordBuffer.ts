import type { PropertyValue } from '@/sdk/models/values/PropertyValue';
import { Property } from './Property';
import { Record } from './Record';

/** A record as it looks with the unsaved edits laid over it. The record underneath stays as it was read. */
export class RecordBuffer extends Record {
  readonly #edits: Map<string, Property>;

  constructor(
    readonly record: Record,
    edits: readonly Property[] = [],
  ) {
    super(
      record.id,
      record.withProperties(edits).properties,
      record.annotations,
      record.dialogName,
      record.dialogAlias,
    );
    this.#edits = new Map(edits.map((edit) => [edit.name, edit]));
  }

  get edits() {
    return [...this.#edits.values()];
  }

  editAtName(name: string) {
    return this.#edits.get(name);
  }

  setValue(name: string, value: PropertyValue, format = this.propAtName(name)?.format) {
    const edit = new Property(name, value, format, this.propAtName(name)?.annotations);
    this.#edits.set(name, edit);
    this.content = this.withProperties([edit]).properties;
  }
}
