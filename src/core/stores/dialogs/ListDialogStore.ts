import { action, computed, makeObservable, observable, override } from 'mobx';
import type { SessionStore } from '@/core/stores/SessionStore';
import { isNumberBegun } from '@/core/utilities/isNumberBegun';
import {
  type Record as DataRecord,
  Log,
  Property,
  propertyFormatter,
  type PropertyValue,
  QueryDialog,
  type RecordSet,
  RedirectionUtil,
} from '@/sdk';
import type * as wire from '@/sdk/wire';
import { Choices } from './Choices';
import { type DialogAnswer, DialogStore } from './DialogStore';
import { ListPlace } from './ListPlace';
import { SearchDialogStore } from './SearchDialogStore';
import { SelectedRecordsStore } from './SelectedRecordsStore';

/** A dialog with many records, read page by page. */
export class ListDialogStore extends DialogStore<QueryDialog> {
  /** A new list after each change, in which a record that has not changed is the same object. */
  records: readonly DataRecord[] = [];
  /** Any query: a reset, a refresh or the next page. */
  queryInProgress = false;
  refreshInProgress = false;
  loadedZeroRecords = false;
  isListInitialized = false;
  /** The unsaved edits, by record id and property name. */
  readonly propBuffer = observable.map<string, Property>({}, { deep: false });
  /** The records that the server refused at the last write. */
  errorRecordIds: readonly string[] = [];
  searchDialogFormStore: DialogStore | null = null;
  calculateStatisticsFormStore: RecordSet | null = null;
  lastFocusedProperty: unknown = null;
  private readonly choices = new Choices();
  /** As they were when they were last typed into. A search may have taken them off the list since. */
  private readonly editedRows = new Map<string, DataRecord>();
  readonly selectedRecordsStore = new SelectedRecordsStore();
  place = new ListPlace();
  /** How many rows a reset or a refresh asks for, until the next page is read. */
  overrideInitialPageSize?: number;
  /** The rows that a query has last brought into the places of others, and when. */
  moved = { ids: new Set<unknown>(), at: 0 };
  /** The records that the user's latest action was about. */
  latestTargets?: readonly wire.ActionTarget[];
  /** The user has left the list for good, whether or not the server knows yet. */
  isReleased = false;
  /** The last save has failed as a whole. If it got no answer, it may have been stored all the same. */
  isSaveInDoubt = false;
  /** The scroller cannot be observed, and may learn of the list's end without a new record. */
  private hasMoreForward = true;
  private propertiesChanged = false;
  private isLoadingSearchStore = false;
  /** What the last search form has left behind: the server may go on with its search. */
  private wasFiltered = false;
  /** An older query that must read once more would bring back another month. */
  private latestQuery: [count?: number, queryArgument?: string | null] = [];
  /** How many there will be with the next page. A refresh drops that, and brings its rows: a timer's would drop each. */
  private awaitedRows = 0;
  private runningQueries = 0;
  private runningRefreshes = 0;

  constructor(sessionStore: SessionStore, parentDialogStore?: DialogStore) {
    super(sessionStore, parentDialogStore);
    makeObservable<this, 'hasMoreForward'>(this, {
      hasMoreForward: observable,
      records: observable.ref,
      place: observable.ref,
      queryInProgress: observable,
      refreshInProgress: observable,
      loadedZeroRecords: observable,
      isListInitialized: observable,
      errorRecordIds: observable.ref,
      searchDialogFormStore: observable.ref,
      calculateStatisticsFormStore: observable.ref,
      hasUnsavedChanges: computed,
      setDialog: override,
      setRefreshTriggerByTimer: override,
      // As actions, these are not tracked by the reaction that calls them.
      resetList: action,
      refreshList: action,
      moreRecords: action,
      setRecords: action,
      returnToTop: action,
      setPropertyValue: action,
      setQueryInProgress: action,
      setRefreshInProgress: action,
      setIsListInitialized: action,
      setErrorRecords: action,
      endEdits: action,
      clearErrorRecords: action,
      setSearchDialogFormStore: action,
      setCalculateStatisticsFormStore: action,
    });
  }

  override get hasUnsavedChanges() {
    return this.propBuffer.size > 0;
  }

  override get edits() {
    return [...this.propBuffer].map(([key, { name, value }]) => {
      const id = recordIdOf(key, name);
      const shown = this.dialog.scroller.recordAtId(id);
      const storedValue = shown?.propAtName(name)?.value;
      return { name, label: this.labelOf(name), value, storedValue, row: shown ?? this.editedRows.get(id) };
    });
  }

  get isMaintainableQuery() {
    return this.getRootDialogStore().dialog.view.isMaintainableQuery;
  }

  get searchDialogStore() {
    const store = this.searchDialogFormStore?.childDialogStores[0];
    return store instanceof SearchDialogStore ? store : null;
  }

  get recordsSelectionState() {
    return this.selectedRecordsStore.recordSelectionState;
  }

  /** The live record: copy it to keep a selection. */
  get selectedRecords() {
    return this.recordsSelectionState;
  }

  /** Those in the list. Others may stay ticked while it is read, but no action may reach what the user cannot see. */
  get selectedIds() {
    const shown = new Set(this.records.map(({ id }) => id));
    return this.selectedRecordsStore.selectedIds.filter((id) => shown.has(id));
  }

  get selectedRecordCount() {
    return this.selectedRecordsStore.selectedRecordCount;
  }

  get lastRecordSelected() {
    return this.selectedRecordsStore.lastSelectedRecord;
  }

  /** As many rows as are loaded; one more at the end of the list tells whether it has grown. */
  get rowsToReload() {
    const { buffer, pageSize, hasMoreForward } = this.dialog.scroller;
    return Math.max(buffer.length, pageSize, this.awaitedRows) + (hasMoreForward ? 0 : 1);
  }

  /** Observes this cell's edit alone. A record that has changed reaches its row as another object. */
  getProperty(row: Pick<DataRecord, 'id'> & Partial<DataRecord>, name: string) {
    // A row without an id, such as a total, is not edited, and is the same only until the next query.
    const record = row.id ? this.dialog.scroller.recordAtId(row.id) : row;
    return (
      this.propBuffer.get(keyOf(row.id, name)) ??
      record?.propAtName?.(name) ??
      (record && this.dialog.recordDef.emptyPropAtName(name))
    );
  }

  getIsLoadingSearchStore() {
    return this.isLoadingSearchStore;
  }

  hasMoreRecords() {
    return this.hasMoreForward;
  }

  hasMultiSelectActions() {
    const entries = this.dialog.view.menu?.findContextMenu()?.children ?? [];
    return entries.some(
      (entry) => entry.multiSelectAvailable && entry.visible && !entry.isSeparator && entry.id !== 'export',
    );
  }

  isRecordSelected(recordId: string) {
    return this.selectedRecordsStore.isRecordSelected(recordId);
  }

  setRecordSelectionState(recordId: string, isSelected: boolean) {
    this.selectedRecordsStore.setRecordSelectionState(recordId, isSelected);
  }

  deselectAllRecord() {
    this.selectedRecordsStore.clearSelectedRecords();
  }

  /** The model of another view starts without records. */
  override setDialog(dialog: QueryDialog) {
    // What is still being read for the former model would not show, and is read again for this one.
    if (this.dialog !== dialog) this.dialog?.scroller.end();
    super.setDialog(dialog);
    this.setRecords(dialog.scroller.buffer);
  }

  setRecords(records: readonly DataRecord[]) {
    this.forgetEnded();
    this.records = records;
    this.hasMoreForward = this.dialog.scroller.hasMoreForward;
    this.loadedZeroRecords = this.dialog.scroller.isCompleteAndEmpty;
    if (this.place.row >= records.length) this.returnToTop();
  }

  returnToTop() {
    if (this.place.row > 0) this.place = new ListPlace(this.place.key + 1);
  }

  beginChoice({ id }: Pick<DataRecord, 'id'>): ReturnType<Choices['begin']> {
    const enter = this.choices.begin();
    return (name, write) => enter(keyOf(id, name), write);
  }

  setPropertyValue(name: string, value: PropertyValue, record?: DataRecord) {
    this.propertiesChanged = true;
    const definition = this.dialog.propDefAtName(name);
    // The server knows no record without an id, such as a total, and would refuse every save.
    if (!record?.id || !definition) return;
    this.choices.noteEntry(keyOf(record.id, name));
    this.editedRows.set(record.id, record);
    const annotations = record.propAtName(name)?.annotations;
    this.propBuffer.set(keyOf(record.id, name), new Property(name, value, definition.format, annotations));
    // Sent as it is, a sign that waits for its first digit would wipe the stored number.
    const isLoneSign = typeof value === 'string' && !/\d/.test(value) && isNumberBegun(value, definition);
    this.dialog.setPropertyValue(record.id, name, isLoneSign ? record.propAtName(name)?.value : value);
    this.outdateInLists(
      record,
      this.dialog.editsOf(record.id).find((edit) => edit.name === name)!,
    );
  }

  setLargePropertyWithEncodedData(name: string, encodedData: string, mimeType?: string, record?: DataRecord) {
    this.setPropertyValue(name, this.dialog.newLargePropertyWithEncodedData(encodedData, mimeType), record);
  }

  endEdits(recordId: string, edits: readonly Property[]) {
    this.dialog.endEdits(recordId, edits);
    this.forgetEnded();
  }

  /** Gives up the refused edits, and all others. */
  clearErrorRecords() {
    if (this.errorRecordIds.length > 0) this.errorRecordIds = [];
    this.propertiesChanged = false;
    this.choices.giveUp();
    this.propBuffer.clear();
    this.dialog.discardEdits();
  }

  setIsLoadingSearchStore(flag: boolean) {
    this.isLoadingSearchStore = flag;
  }

  setPageSize(count: number) {
    this.dialog.initScroller(count);
  }

  setLastFocusedProperty(reference: unknown) {
    this.lastFocusedProperty = reference;
  }

  setQueryInProgress(flag: boolean) {
    this.queryInProgress = flag;
  }

  /** A tick starts nothing beside a read that the user has asked for, which goes on showing. */
  override setRefreshTriggerByTimer(flag: boolean) {
    if (!flag || !this.refreshInProgress) super.setRefreshTriggerByTimer(flag);
  }

  setRefreshInProgress(flag: boolean) {
    this.refreshInProgress = flag;
  }

  setIsListInitialized(flag = true) {
    this.isListInitialized = flag;
  }

  setErrorRecords(recordIds: readonly string[]) {
    this.errorRecordIds = recordIds;
  }

  setSearchDialogFormStore(store: DialogStore | null) {
    this.searchDialogFormStore = store;
  }

  setSearchFormOpen(flag: boolean) {
    this.searchDialogStore?.setIsSearchFormOpen(flag);
  }

  setCalculateStatisticsFormStore(statistics: RecordSet | null) {
    this.calculateStatisticsFormStore = statistics;
  }

  /** Only raises the flag; it is the page that queries again. */
  override refresh(): Promise<unknown> | void {
    if (this.isMaintainableQuery) this.setAllIsRefreshNeeded(true);
    else this.setIsRefreshNeeded(true);
  }

  resetList(queryArgument: string | null = null, count = this.overrideInitialPageSize) {
    return this.queryFromStart(count, queryArgument);
  }

  async refreshList(queryArgument: string | null = null) {
    // What the server has called for does not wait for an older one, which may hang for minutes on a bad line. Nor does the
    // user for the timer's, which does not show: the old rows would pass for new ones.
    if (this.refreshInProgress && !this.isRefreshNeeded && !this.isRefreshTriggeredByTimer) return;
    await this.queryFromStart(this.overrideInitialPageSize || this.rowsToReload, queryArgument);
  }

  moreRecords() {
    this.overrideInitialPageSize = undefined;
    return this.handleQueryProgress(this.readNewRecords());
  }

  /** What `onRead` changes is drawn together with the records. */
  async handleQueryProgress(query: Promise<unknown>, onRead?: () => void) {
    const { records } = this;
    this.countQueries(1);
    await query.catch((error: unknown) => {
      this.countQueries(-1);
      if (this.isListInitialized) this.deselectGone();
      throw error;
    });
    this.asTransaction(() => {
      this.setRecords(this.dialog.scroller.buffer);
      this.noteMoved(records);
      this.loseEditsOfDeleted();
      this.updateDialogObservables();
      this.setDataChange();
      this.countQueries(-1);
      this.deselectGone();
      onRead?.();
    });
  }

  async writeRecord() {
    if (!this.propertiesChanged && !this.hasUnsavedChanges) return undefined;
    this.propertiesChanged = false;
    return this.handleWriteProgress(this.dialog.write());
  }

  /** What the last save has replaced, though the user had not seen it, each with its row. */
  async takeReplaced() {
    const replaced = await this.dialog.takeReplaced();
    return replaced.map((one) => {
      const text = one.value === true ? '' : propertyFormatter.formatForRead(one, this.dialog.propDefAtName(one.name));
      return [this.labelOfLost(one), text].filter(Boolean).join(': ');
    });
  }

  /** After a failure that names no records the list is not read again. */
  async handleWriteProgress(write: Promise<DialogAnswer>) {
    const answer = await write.catch((error: unknown) => {
      const refusedIds = QueryDialog.refusedRecordIds(error);
      if (refusedIds.length > 0) this.asTransaction(() => this.forgetSaved(refusedIds));
      else this.isSaveInDoubt = true;
      throw error;
    });
    return this.asTransaction(() => {
      this.forgetSaved([]);
      this.takeAnswer(answer);
      this.setDataChange();
      return answer;
    });
  }

  /** The search of the old view does not fit the new one. */
  override async openView(viewDescriptor?: wire.ViewDescriptor | null) {
    const answer = await super.openView(viewDescriptor);
    await this.destroySearchDialogFormStore().catch(Log.error);
    return answer;
  }

  async getOrOpenSearchDialogFormStore() {
    this.setIsLoadingSearchStore(true);
    try {
      const answer = await this.performSearchAction();
      if (!RedirectionUtil.isDialogRedirection(answer)) throw new Error('The server opened no search dialog');
      const store = await this.openSearchDialogFormStore(answer.dialogId);
      if (store !== this.searchDialogFormStore) this.destroySearchDialogFormStore().catch(Log.error);
      this.setSearchDialogFormStore(store);
      if (this.isReleased) this.release();
      return store;
    } finally {
      this.setIsLoadingSearchStore(false);
    }
  }

  async performSearchAction() {
    const answer = await this.dialog.openSearch();
    this.updateDialogObservables();
    return answer;
  }

  openSearchDialogFormStore(dialogId: string) {
    return this.sessionStore.openOrRefreshDialogStore(dialogId);
  }

  async destroySearchDialogFormStore() {
    const store = this.searchDialogFormStore;
    if (!store) return;
    this.wasFiltered = this.isFiltered;
    this.setSearchDialogFormStore(null);
    await this.sessionStore.destroyDialogStore(store.dialog.id);
  }

  async getOrOpenCalculateStatisticsFormStore() {
    this.setCalculateStatisticsFormStore(await this.dialog.openCalculateStatistics());
  }

  protected override release() {
    this.isReleased = true;
    this.destroySearchDialogFormStore().catch(Log.error);
  }

  protected override labelOf(name: string) {
    return this.dialog.view.getColumnAt(name)?.heading || name;
  }

  /** Many rows have the same fields: nobody could enter "5" and "7" again without the parts' names. */
  protected override labelOfLost(edit: Property) {
    const row = this.editedRows.get(QueryDialog.rowOfLost(edit) ?? '');
    const { view, recordDef } = this.dialog;
    const texts = view.columns.map(({ propertyName }) =>
      propertyFormatter.formatForRead(row?.propAtName(propertyName) ?? {}, recordDef.propDefAtName(propertyName)),
    );
    return [texts.filter(Boolean).slice(0, 3).join(', '), this.labelOf(edit.name)].filter(Boolean).join(': ');
  }

  /** A newer query may still read on for ticked rows. */
  private deselectGone() {
    if (!this.queryInProgress) this.selectedRecordsStore.refreshSelectedRecord(this.records);
  }

  private noteMoved(former: readonly DataRecord[]) {
    const moved = this.records.filter(({ id }, place) => former[place] && former[place].id !== id);
    if (moved.length === 0) return;
    this.moved = { ids: new Set(moved.map(({ id }) => id)), at: Date.now() };
  }

  private async queryFromStart(count: number | undefined, queryArgument: string | null) {
    this.latestQuery = [count, queryArgument];
    // One that was under way when another failed knows nothing of what that was to show.
    const { hasMissedReload } = this;
    const read = async () => {
      const { dialog } = this;
      await dialog.scroller.refresh(...this.latestQuery);
      if (this.dialog !== dialog) return read();
      await this.readOnForTicked();
    };
    const end = () => {
      this.countRefreshes(-1);
      // The timer's may go on behind one that an action has called for: a chart would give way to a spinner.
      if (!this.refreshInProgress) this.setRefreshTriggerByTimer(false);
    };
    this.countRefreshes(1);
    try {
      await this.handleQueryProgress(this.readUntilFresh(read), () => {
        this.setIsListInitialized();
        if (hasMissedReload) this.hasMissedReload = false;
        end();
      });
    } catch (error) {
      // What was never shown leaves nobody in doubt, nor does what only a timer has asked for. A page that is shown again does.
      const isMissed = this.isRefreshNeeded || !this.isRefreshTriggeredByTimer;
      this.hasMissedReload ||= isMissed && this.isListInitialized;
      // While the flag stayed up, the next "Refresh" would wake nobody.
      this.setIsRefreshNeeded(false);
      this.asTransaction(end);
      throw error;
    }
  }

  /** New rows above push ticked ones off the pages that were loaded, and an action would pass over those. */
  private async readOnForTicked() {
    const { scroller } = this.dialog;
    const isAnyMissing = () => this.selectedRecordsStore.selectedIds.some((id) => !scroller.recordAtId(id));
    for (let page = 0; page < 2 && scroller.hasMoreForward && isAnyMissing(); page++) await scroller.pageForward();
  }

  /** A page may hold known records only, or be dropped for a newer refresh; the user is still waiting for rows then. */
  private async readNewRecords() {
    const { buffer, pageSize } = this.dialog.scroller;
    this.awaitedRows = buffer.length + pageSize;
    try {
      do await this.dialog.scroller.pageForward();
      while (this.dialog.scroller.buffer.length === buffer.length && this.dialog.scroller.hasMoreForward);
    } finally {
      this.awaitedRows = 0;
    }
  }

  private get isFiltered() {
    return this.searchDialogStore?.dialog.mayHideRows ?? this.wasFiltered;
  }

  /** The edits of a row that was refused, and is gone, would have every later save refused. */
  private loseEditsOfDeleted() {
    if (this.hasMoreForward || this.isFiltered) return;
    const deleted = this.errorRecordIds.filter((id) => !this.dialog.scroller.recordAtId(id));
    if (deleted.length === 0) return;
    this.dialog.loseEditsOf(deleted);
    this.forgetEnded();
    this.setErrorRecords(this.errorRecordIds.filter((id) => !deleted.includes(id)));
  }

  /** The dialog knows which edits there are. */
  private forgetEnded() {
    for (const [key, { name }] of this.propBuffer)
      if (!this.dialog.hasEdit(recordIdOf(key, name), name)) this.propBuffer.delete(key);
  }

  private forgetSaved(refusedIds: readonly string[]) {
    this.isSaveInDoubt = false;
    this.setRecords(this.dialog.scroller.buffer);
    this.setErrorRecords(refusedIds);
    // A query that is under way may bring the values from before the save.
    if (refusedIds.length > 0 || this.queryInProgress) void this.refresh();
  }

  private countQueries(change: 1 | -1) {
    this.runningQueries += change;
    this.setQueryInProgress(this.runningQueries > 0);
  }

  private countRefreshes(change: 1 | -1) {
    this.runningRefreshes += change;
    this.setRefreshInProgress(this.runningRefreshes > 0);
  }
}

const keyOf = (recordId: string, propertyName: string) => `${recordId}:${propertyName}`;
const recordIdOf = (key: string, propertyName: string) => key.slice(0, -propertyName.length - 1);
