/*
 * Serves a declared list in pages, saves batches of edited records and sums numeric columns.
 * Paging and sums both start from matchingRows, which applies the search row that the "#search"
 * form edits, so a submitted search takes effect on the next read. Single records are looked up
 * among the declared rows instead, whether or not the search hides them.
 */
import type * as wire from '../../src/sdk/wire';
import { action, type List, open, type Row } from '../declare';
import { found } from '../found';
import { Refusal } from '../Refusal';
import { tag } from '../tag';
import { applySearch } from './applySearch';
import { OpenRecords } from './OpenRecords';
import { searchForm } from './searchForm';
import { toRecord } from './toRecord';

export class OpenList extends OpenRecords<List> {
  /** The record of the search dialog, as it was last submitted. */
  private readonly search: Row = { id: 'search', sortOrder: [] };

  page({ fromRecordId, fetchMaxRecords = 50, fetchDirection }: Partial<wire.QueryParameters>): wire.RecordSet {
    const isBackward = fetchDirection === 'BACKWARD';
    const { view } = this;
    const rows =
      view.type === tag('Calendar') ? withinRange(this.matchingRows(), view, fromRecordId) : this.matchingRows();
    // Reversing lets one slice serve both directions; the records are turned back into list order
    // below. It works in place, which is harmless because both sources return a new array.
    if (isBackward) rows.reverse();
    // The page includes the named row. An unknown id gives -1 and so starts at 0, as does a
    // calendar's range text. With 120 rows, a start of 50 and 50 to fetch, rows 50 to 99 go out,
    // and 100 < 120 sets hasMore.
    const start = Math.max(
      0,
      rows.findIndex(({ id }) => id === fromRecordId),
    );
    const records = rows.slice(start, start + fetchMaxRecords).map((row) => toRecord(this.declared, row));
    this.isRefreshNeeded = false;
    return {
      type: tag('RecordSet'),
      records: isBackward ? records.reverse() : records,
      hasMore: start + fetchMaxRecords < rows.length,
      defaultActionId: this.declared.defaultActionId,
      offlineMode: this.declared.offlineMode,
    };
  }

  /** Stores each record that it can, and then names the refused ones. */
  save(records: wire.DataRecord[]) {
    const children: wire.DialogMessage[] = [];
    for (const record of records) {
      try {
        // The lookup is inside the try, so an unknown id becomes one more message and the
        // remaining records are still tried.
        this.store(this.rowAt(record.id), record);
      } catch (error) {
        if (!(error instanceof Refusal)) throw error;
        children.push({ ...error.body, objectId: record.id });
        // The client sends what was uploaded once more, unless the user has given it up.
        this.drafts.delete(record.id);
      }
    }
    // Thrown after the loop, so the accepted records stay stored even though the request ends in a
    // refusal.
    if (children.length > 0) throw new Refusal('Some records could not be saved', { children });
  }

  /** The sum of each numeric column over the rows that match the search. */
  statistics(): wire.RecordSet {
    const rows = this.matchingRows();
    // A scale in the definition marks a column as numeric; a row without a value adds 0.
    const sums = this.labelledFields()
      .filter(([, { definition }]) => definition.scale !== undefined)
      .map(([name]) => [name, rows.reduce((sum, row) => sum + Number(row[name] ?? 0), 0)] as const);
    const { name, fields } = this.declared;
    return {
      type: tag('RecordSet'),
      records: [toRecord({ name, fields }, { ...Object.fromEntries(sums), id: 'Sum' })],
    };
  }

  protected actions() {
    return [action('#search', 'Search/Sort', () => open(searchForm(this.declared, this.search))), ...super.actions()];
  }

  protected rowAt(id?: string) {
    return found(
      this.declared.rows().find((row) => row.id === id),
      `Record ${id}`,
    );
  }

  protected contextOf({ targets = [] }: Partial<wire.ActionParameters>) {
    // One unknown id refuses the whole action, because rowAt throws.
    return { rows: targets.filter((target) => typeof target === 'string').map((id) => this.rowAt(id)), edits: {} };
  }

  protected describeView(): Partial<wire.ListView> {
    const { defaultActionId, view } = this.declared;
    // A calendar, a graph and a map have no columns.
    if (view?.type && view.type !== tag('List')) return { defaultActionId };
    return {
      type: tag('List'),
      defaultActionId,
      fixedColumnCount: 3,
      columns: this.labelledFields().map(([propertyName, { label }]) => ({
        type: tag('Column'),
        propertyName,
        heading: label,
      })),
    };
  }

  protected describeDialog(): Partial<wire.Dialog> {
    const { defaultActionId, offlineMode, isEditable = false } = this.declared;
    return {
      type: tag('QueryDialog'),
      dialogMode: 'LIST',
      defaultActionId,
      offlineMode,
      recordDef: this.describeRecords(isEditable),
    };
  }

  private matchingRows() {
    const names = this.labelledFields().map(([name]) => name);
    return applySearch(this.declared.rows(), names, this.search);
  }
}

/** The appointments that touch the days of a range such as "CALENDAR:2026-11-24:2027-01-07"; none without one. */
function withinRange(rows: Row[], view: wire.CalendarView, range = '') {
  const [kind, first = '', last = ''] = range.split(':');
  if (kind !== 'CALENDAR') return [];
  return rows.filter((row) => {
    // A missing end falls back to the start. ISO dates sort as text, so an appointment from
    // 2026-11-20 to 2026-11-25 touches a range that begins on 2026-11-24. A row without dates
    // compares as empty text and drops out.
    const start = (row[view.startDatePropertyName ?? view.occurDatePropertyName ?? ''] ?? '') as string;
    const end = (row[view.endDatePropertyName ?? ''] ?? start) as string;
    return start <= last && end >= first;
  });
}
