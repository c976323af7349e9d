import { action, computed, makeObservable, observable } from 'mobx';
import {
  type Record as DataRecord,
  Property,
  type PropertyValue,
  QueryDialog,
  type RecordSet,
  RedirectionUtil,
} from '@/sdk';
import type { SessionStore } from '../SessionStore';
import { DialogStore } from './DialogStore';
import { SearchDialogStore } from './SearchDialogStore';
import { SelectedRecordsStore } from './SelectedRecordsStore';

/** A dialog with many records, read page by page. */
export class ListDialogStore extends DialogStore<QueryDialog> {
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
  readonly selectedRecordsStore = new SelectedRecordsStore();
  private isLoadingSearchStore = false;

  constructor(sessionStore: SessionStore, parentDialogStore?: DialogStore) {
    super(sessionStore, parentDialogStore);
    makeObservable<this, 'recordsById'>(this, {
      records: observable.ref,
      queryInProgress: observable,
      refreshInProgress: observable,
      loadedZeroRecords: observable,
      isListInitialized: observable,
      errorRecordIds: observable.ref,
      searchDialogFormStore: observable.ref,
      calculateStatisticsFormStore: observable.ref,
      hasUnsavedChanges: computed,
      recordsById: computed,
      // As actions, these are not tracked by the reaction that calls them.
      resetList: action,
      refreshList: action,
      moreRecords: action,
      setRecords: action,
      setPropertyValue: action,
      setQueryInProgress: action,
      setRefreshInProgress: action,
      setIsListInitialized: action,
      setErrorRecords: action,
      setSearchDialogFormStore: action,
      setCalculateStatisticsFormStore: action,
    });
  }

  override get hasUnsavedChanges() {
    return this.propBuffer.size > 0;
  }

  get isMaintainableQuery() {
    return this.getRootDialogStore().dialog.view.isMaintainableQuery;
  }

  get searchDialogStore() {
    const store = this.searchDialogFormStore?.childDialogStores[0];
    return store instanceof SearchDialogStore ? store : null;
  }

  get selectedRecords() {
    return this.selectedRecordsStore.getSelectedRecords();
  }

  get selectedRecordCount() {
    return this.selectedRecordsStore.selectedRecordCount;
  }

  getProperty(record: Pick<DataRecord, 'id'>, name: string) {
    return this.propBuffer.get(keyOf(record.id, name)) ?? this.recordsById.get(record.id)?.propAtName(name);
  }

  getIsLoadingSearchStore() {
    return this.isLoadingSearchStore;
  }

  hasMoreRecords() {
    return this.dialog.scroller.hasMoreForward;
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

  setRecords(records: readonly DataRecord[]) {
    this.records = records;
    this.loadedZeroRecords = this.dialog.scroller.isCompleteAndEmpty;
  }

  setPropertyValue(name: string, value: PropertyValue, record?: DataRecord) {
    const definition = this.dialog.propDefAtName(name);
    const property = record?.propAtName(name);
    if (!record || !property || !definition) return;
    this.propBuffer.set(keyOf(record.id, name), new Property(name, value, definition.format, property.annotations));
    this.dialog.setPropertyValue(record.id, name, value);
  }

  setLargePropertyWithEncodedData(name: string, encodedData: string, mimeType?: string, record?: DataRecord) {
    this.setPropertyValue(name, this.dialog.newLargePropertyWithEncodedData(encodedData, mimeType), record);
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

  resetList(queryArgument: string | null = null) {
    return this.queryFromStart(null, queryArgument);
  }

  /** Reads as many rows as are loaded; one more at the end of the list tells whether it has grown. */
  async refreshList(queryArgument: string | null = null) {
    if (this.refreshInProgress) return;
    const { buffer, pageSize, hasMoreForward } = this.dialog.scroller;
    await this.queryFromStart(Math.max(buffer.length, pageSize) + (hasMoreForward ? 0 : 1), queryArgument);
  }

  moreRecords() {
    return this.handleQueryProgress(this.dialog.scroller.pageForward());
  }

  async handleQueryProgress(query: Promise<unknown>) {
    this.setQueryInProgress(true);
    await query.catch((error: unknown) => {
      this.setQueryInProgress(false);
      throw error;
    });
    this.asTransaction(() => {
      this.setRecords(this.dialog.scroller.buffer);
      this.selectedRecordsStore.refreshSelectedRecord(this.records);
      this.updateDialogObservables();
      this.setDataChange();
      this.setQueryInProgress(false);
    });
  }

  /** A failure that names no records has saved none, so all edits stay. */
  async writeRecord() {
    if (!this.hasUnsavedChanges) return undefined;
    const sent = new Map(this.propBuffer);
    try {
      const answer = await this.dialog.write();
      return this.asTransaction(() => {
        this.forgetSaved(sent, []);
        this.takeAnswer(answer);
        this.setDataChange();
        return answer;
      });
    } catch (error) {
      const refusedIds = QueryDialog.refusedRecordIds(error);
      if (refusedIds.length > 0) this.asTransaction(() => this.forgetSaved(sent, refusedIds));
      throw error;
    }
  }

  async getOrOpenSearchDialogFormStore() {
    this.isLoadingSearchStore = true;
    try {
      const answer = await this.dialog.openSearch();
      this.updateDialogObservables();
      if (!RedirectionUtil.isDialogRedirection(answer)) throw new Error('The server opened no search dialog');
      const store = await this.sessionStore.openOrRefreshDialogStore(answer.dialogId);
      this.setSearchDialogFormStore(store);
      return store;
    } finally {
      this.isLoadingSearchStore = false;
    }
  }

  async getOrOpenCalculateStatisticsFormStore() {
    this.setCalculateStatisticsFormStore(await this.dialog.openCalculateStatistics());
  }

  private get recordsById() {
    return new Map(this.records.map((record) => [record.id, record]));
  }

  private async queryFromStart(count: number | null, queryArgument: string | null) {
    this.setRefreshInProgress(true);
    try {
      await this.handleQueryProgress(this.readUntilFresh(() => this.dialog.scroller.refresh(count, queryArgument)));
      this.setIsListInitialized();
    } catch (error) {
      // While the flag stayed up, the next "Refresh" would wake nobody.
      this.setIsRefreshNeeded(false);
      throw error;
    } finally {
      this.setRefreshTriggerByTimer(false);
      this.setRefreshInProgress(false);
    }
  }

  /** What was entered while the write was under way is another edit, and stays. */
  private forgetSaved(sent: Map<string, Property>, refusedIds: readonly string[]) {
    for (const [key, edit] of sent) {
      const isRefused = refusedIds.some((id) => key === keyOf(id, edit.name));
      if (!isRefused && this.propBuffer.get(key) === edit) this.propBuffer.delete(key);
    }
    this.setErrorRecords(refusedIds);
    if (refusedIds.length > 0) void this.refresh();
  }
}

const keyOf = (recordId: string, propertyName: string) => `${recordId}:${propertyName}`;
