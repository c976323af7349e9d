/*
 * Holds one record open for reading and editing. Unsaved values live as drafts beside the row:
 * side effects add to them, reading lays them over the row, and a change of mode drops them. A
 * save stores into the row and returns to READ.
 */
import type * as wire from '../../src/sdk/wire';
import type { Details, Field } from '../declare';
import { tag } from '../tag';
import { OpenRecords } from './OpenRecords';
import { toMenu } from './toMenu';
import { toRecord } from './toRecord';

export class OpenDetails extends OpenRecords<Details> {
  mode = this.declared.mode ?? 'READ';

  read() {
    this.isRefreshNeeded = false;
    return toRecord(this.declared, this.drafted(this.rowAt()));
  }

  save(record: wire.DataRecord) {
    // The row is stored before `onSaved` runs, so the callback sees the new values. If either
    // throws, the mode stays as it was.
    this.store(this.rowAt(), record);
    const outcome = this.declared.onSaved?.(this.rowAt());
    this.mode = 'READ';
    this.isRefreshNeeded = true;
    return outcome;
  }

  changeMode(mode: wire.ViewMode) {
    // Must be worked out before the mode is overwritten. Only the step from WRITE to READ counts
    // as cancelling.
    const isCancelled = this.mode === 'WRITE' && mode === 'READ';
    this.mode = mode;
    this.drafts.clear();
    return isCancelled ? this.declared.onCancelled?.() : undefined;
  }

  applySideEffects(name: string, { propertyValue, pendingWrites }: wire.SideEffectsParameters) {
    const row = this.rowAt();
    // The order matters: pending writes first, then the changed value, then what follows from it,
    // computed on the draft that holds both. A large property's value is not taken from the call.
    this.draft(row, this.valuesIn(pendingWrites));
    if (!this.isLarge(name)) this.draft(row, { [name]: propertyValue });
    this.draft(row, this.fieldAt(name).sideEffects?.(this.drafted(row)) ?? {});
    return toRecord(this.declared, this.drafted(row));
  }

  protected rowAt() {
    return this.declared.row;
  }

  protected contextOf({ pendingWrites }: Partial<wire.ActionParameters>) {
    const row = this.rowAt();
    // Pending writes come last, so they win over older drafts of the same property.
    return { rows: [row], edits: { ...this.drafts.get(row.id), ...this.valuesIn(pendingWrites) } };
  }

  protected describeView(): Partial<wire.DetailsView> {
    return {
      type: tag('Details'),
      editable: Object.values(this.declared.fields).some(({ isReadOnly }) => !isReadOnly),
      commitButtonText: 'Save',
      cancelButtonText: 'Cancel',
      rows: this.labelledFields().map(([name, field]) => toCells(name, field)),
    };
  }

  protected describeDialog() {
    return { recordId: this.rowAt().id, recordDef: this.describeRecords(true) };
  }
}

/**
 * Gives two cells, one for the label and one for the value. `cell` is spread last, so a
 * declaration can replace the defaults.
 */
function toCells(propertyName: string, { label, cell, actions = [] }: Field): wire.Cell[] {
  const values: wire.CellValue[] = [
    { type: tag('LabelCellValue'), value: label },
    { type: tag('AttributeCellValue'), propertyName, actions: actions.map(toMenu), ...cell },
  ];
  return values.map((value) => ({ type: tag('Cell'), values: [value] }));
}
