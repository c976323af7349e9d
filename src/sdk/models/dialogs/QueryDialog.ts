import { ActionIdsEnum, DialogMessageCode } from '@/sdk/enums';
import { Property } from '@/sdk/models/records/Property';
import { Record } from '@/sdk/models/records/Record';
import type { PropertyValue } from '@/sdk/models/values/PropertyValue';
import { RedirectionUtil } from '@/sdk/models/RedirectionUtil';
import { isRefusal } from '@/sdk/refusals';
import { TypeNames } from '@/sdk/TypeNames';
import { hasMembers } from '@/sdk/values/objects';
import type * as wire from '@/sdk/wire';
import { isAlike } from './contentOf';
import { Dialog } from './Dialog';
import { hasMovedOn, LONG_AGO, mayComeOf, wouldReplace } from './Draft';
import { type Page, QueryScroller } from './QueryScroller';

/** The row that each was for. A server that refuses one, as when the row is gone, need not name it. */
const refusedUploads = new WeakMap<object, string>();

const rowsOfLost = new WeakMap<Property, string>();

/** By edit, what its cell showed when the user began to type there, what he has entered since, and when it was read. */
const knownBefore = new WeakMap<Property, { values: Property[]; readAt: number }>();

/** A dialog with many records. Edits are kept beside the scroller's records, so no query takes them away. */
export class QueryDialog extends Dialog {
  override type: string = TypeNames.QueryDialogTypeName;
  readonly #scroller = new QueryScroller((...range) => this.readPage(...range));
  /** By record id, then by property name. */
  #edits = new Map<string, Map<string, Property>>();
  #lostEdits: Property[] = [];
  /** What was entered on a row's own page after an edit of the row. */
  #newer = new WeakMap<Property, Property>();
  /** What the last save has sent, if that depends on the form that it has led to. Only a read will tell. */
  #unsure = { sent: [] as readonly Record[], isFateOpen: false };
  #readAt = 0;
  #savedAt = 0;
  #replaced?: Promise<readonly Property[]>;

  get scroller() {
    return this.#scroller;
  }

  initScroller(pageSize: number) {
    if (pageSize > 0) this.#scroller.pageSize = pageSize;
  }

  override continueFrom(previous: Dialog) {
    super.continueFrom(previous);
    if (!(previous instanceof QueryDialog)) return;
    this.#edits = previous.#edits;
    this.#lostEdits = previous.#lostEdits;
    this.#newer = previous.#newer;
    this.#unsure = previous.#unsure;
    this.#readAt = previous.#readAt;
    this.#savedAt = previous.#savedAt;
    this.#replaced = previous.#replaced;
    // The records of another view have other columns.
    if (previous.view.id === this.view.id) this.#scroller.continueFrom(previous.scroller);
    else this.initScroller(previous.scroller.pageSize);
  }

  override discardEdits() {
    super.discardEdits();
    this.#edits.clear();
  }

  override noteReturn(dialogId?: string) {
    super.noteReturn(dialogId);
    if (this.id === dialogId && this.#unsure.sent.length > 0) this.openFate();
  }

  editsOf(recordId: string) {
    return [...(this.#edits.get(recordId)?.values() ?? [])];
  }

  /** What was entered in the place of one since is another edit, and stays. */
  endEdits(recordId: string, ended: readonly Property[]) {
    const edits = this.#edits.get(recordId);
    for (const edit of ended) if (edits?.get(edit.name) === edit) edits.delete(edit.name);
    if (edits?.size === 0) this.#edits.delete(recordId);
  }

  /**
   * Edits of a row that end with the first read that shows what was entered for them since. The record may be another one with
   * the same short number, such as "1": then it has only other texts where nobody can change them.
   */
  endEditsOnceStored({ id, properties }: Record, newer: readonly Property[]) {
    const stored = this.#scroller.recordAtId(id);
    const texts = properties.filter(
      ({ name }) =>
        this.propDefAtName(name)?.isWritable === false && typeof stored?.propAtName(name)?.value === 'string',
    );
    // An action may have changed the record's state since.
    if (texts.length > 0 && !texts.some((text) => isAlike(text, stored?.propAtName(text.name)))) return;
    for (const edit of this.editsOf(id)) {
      const next = newer.find(({ name }) => name === edit.name);
      if (next && !isAlike(next, stored?.propAtName(edit.name))) this.#newer.set(edit, next);
    }
  }

  override loseEdits() {
    this.loseEditsOf([...this.#edits.keys()]);
    this.discardEdits();
  }

  loseEditsOf(recordIds: readonly string[]) {
    for (const id of recordIds) {
      for (const edit of this.editsOf(id)) rowsOfLost.set(edit, id);
      this.#lostEdits.push(...this.editsOf(id));
      this.#edits.delete(id);
    }
  }

  /** The id of the row from which an edit was lost. */
  static rowOfLost(edit: Property) {
    return rowsOfLost.get(edit);
  }

  override takeLostEdits() {
    return this.#lostEdits.splice(0);
  }

  /** A typed text becomes a value of the property's type. */
  setPropertyValue(recordId: string, propertyName: string, value: PropertyValue) {
    const edits = this.#edits.get(recordId) ?? new Map<string, Property>();
    const row = this.#scroller.recordAtId(recordId);
    const former = edits.get(propertyName) ?? row?.propAtName(propertyName) ?? new Property(propertyName, null);
    const edit = this.toEdit(propertyName, value, row);
    const known = knownBefore.get(former) ?? { values: [], readAt: this.#readAt };
    known.values.push(former);
    knownBefore.set(edit, known);
    edits.set(propertyName, edit);
    this.#edits.set(recordId, edits);
  }

  /** As that of `EditorDialog`. `rowOfLost` gives the row of each. */
  async takeReplaced() {
    const replaced = this.#replaced;
    this.#replaced = undefined;
    const values = (await replaced) ?? [];
    return values.filter((one) => {
      const shown = this.#scroller.recordAtId(rowsOfLost.get(one)!)?.propAtName(one.name);
      if (isAlike(one, shown)) return false;
      // Of a save that has called for no reload, nobody knows what it has made of the others.
      const isExact = typeof one.value === 'string' || Number.isInteger(one.value);
      return this.#readAt >= this.#savedAt || (isExact && !mayComeOf(shown, one));
    });
  }

  hasEdit(recordId: string, propertyName: string) {
    return this.#edits.get(recordId)?.has(propertyName) ?? false;
  }

  /** When the answer to the records names those that were refused, the others are saved. After any other failure none is. */
  async write() {
    const edited = [...this.#edits].map(([id, edits]) => new Record(id, [...edits.values()]));
    const sent: Record[] = [];
    let refusal: unknown;
    for (const record of edited)
      try {
        await this.writeLargeProperties(record.properties, record.id);
        sent.push(record);
      } catch (error) {
        if (!isRefusal(error) || !hasMembers(error) || error.code === DialogMessageCode.NO_SESSION) throw error;
        refusedUploads.set(error, record.id);
        // A row that is no longer to be seen, and may be gone, would keep all others back for ever.
        if (this.#scroller.recordAtId(record.id)) throw error;
        refusal ??= error;
      }
    if (refusal && sent.length === 0) throw refusal;
    const records = sent.map(({ id, properties }) =>
      new Record(
        id,
        properties.filter((edit) => !this.isLarge(edit)),
        [],
        this.dialogName,
        this.dialogAlias,
      ).toJSON(),
    );
    this.root.noteRequest();
    const replaced = this.findReplaced(sent);
    try {
      const answer = await this.api.putRecords(...this.address, { records, type: 'mokt.api.dialog.RecordSet' });
      this.#savedAt = Date.now();
      // No question changes the rows. Pieces that were received are posted, and must not be sent again.
      const mayAskFirst = this.mayAskFirst(answer) && !(hasMembers(answer) && answer.refreshNeeded);
      this.#unsure.sent = mayAskFirst ? sent : [];
      this.#replaced = mayAskFirst ? undefined : replaced;
      // While it is being asked, a row may leave the list for other reasons, such as a search or a colleague.
      if (mayAskFirst) this.setRefreshNeeded(true);
      else this.forget(sent);
      const next = this.follow(answer);
      if (refusal && !this.isDestroyed && !RedirectionUtil.isDialogRedirection(next)) throw refusal;
      return next;
    } catch (error) {
      const refusedIds = QueryDialog.refusedRecordIds(error);
      // A refusal that names anything else, such as the order that the rows belong to, says nothing of the other rows.
      const isPartial = refusedIds.length > 0 && refusedIds.every((refused) => sent.some(({ id }) => id === refused));
      if (isPartial) this.forget(sent.filter(({ id }) => !refusedIds.includes(id)));
      throw error;
    }
  }

  /** The records that the failure of a write names. */
  static refusedRecordIds(error: unknown) {
    const rowOfUpload = hasMembers(error) && refusedUploads.get(error);
    if (rowOfUpload) return [rowOfUpload];
    const children = (error as Partial<wire.DialogMessage> | null | undefined)?.children;
    return Array.isArray(children) ? children.flatMap((child) => child?.objectId || []) : [];
  }

  /** Completes with the redirection to the search form. */
  openSearch() {
    return this.performMenuActionWithId(ActionIdsEnum.SEARCH_ACTION_ID);
  }

  /** One record for each statistic, named by its id. */
  openCalculateStatistics() {
    return this.api.performCalculateStatisticsAction(...this.address, ActionIdsEnum.CALCULATE_STATISTICS_ACTION_ID);
  }

  protected override shownValueOf(propertyName: string, recordId = '') {
    const edit = this.#edits.get(recordId)?.get(propertyName);
    return (edit ?? this.#scroller.recordAtId(recordId)?.propAtName(propertyName))?.value;
  }

  protected override readChunk(propertyName: string, parameters: wire.ReadLargePropertyParameters) {
    return this.api.getQueryProperty(...this.address, propertyName, parameters);
  }

  private async readPage(signal: AbortSignal, fetchMaxRecords: number, fromRecordId?: string): Promise<Page> {
    const isNextPage = fromRecordId !== undefined && this.#scroller.recordAtId(fromRecordId) !== undefined;
    const noteRead = this.beginRead();
    const { isFateOpen } = this.#unsure;
    const readAt = Date.now();
    const page = await this.fetchPage(fetchMaxRecords, fromRecordId, signal);
    const records = page.recordsTypedBy(this.recordDef);
    // The user's own doing has called for it, such as an action that fills the rows.
    if (this.isRefreshNeeded)
      for (const row of records)
        for (const edit of this.editsOf(row.id))
          knownBefore.get(edit)!.values.push(...row.properties.filter(({ name }) => name === edit.name));
    if (!isNextPage) noteRead();
    if (!isNextPage) this.#readAt = readAt;
    if (page.defaultActionId) this.defaultActionId = page.defaultActionId;
    const { hasMore, notice } = page;
    if (!isNextPage) this.settle({ records, hasMore }, isFateOpen);
    return { records, hasMore, notice };
  }

  /** What others have entered in these cells, unseen. One page has them all, and the save does not wait for it. */
  private async findReplaced(sent: readonly Record[]) {
    const isOutdated = (edit: Property) => Date.now() - knownBefore.get(edit)!.readAt > LONG_AGO;
    if (!sent.some(({ properties }) => properties.some(isOutdated))) return [];
    const { buffer, start } = this.#scroller;
    const places = sent.map(({ id }) => buffer.findIndex((row) => row.id === id));
    // It may begin right after the row that it is asked for with, and new rows may have come between.
    const first = Math.min(...places) - 1;
    const fetchMaxRecords = Math.max(...places) - first + 10;
    const page = await this.fetchPage(fetchMaxRecords, buffer[first]?.id || start).catch(() => {});
    const rows = page?.recordsTypedBy(this.recordDef) ?? [];
    return sent.flatMap(({ id, properties }) =>
      (rows.find((row) => row.id === id)?.properties ?? []).filter((now) => {
        rowsOfLost.set(now, id);
        const edit = properties.find(({ name }) => name === now.name);
        if (!edit) return false;
        const { values, readAt } = knownBefore.get(edit)!;
        return !hasMovedOn(values[0], now, readAt) && wouldReplace(edit, now, values);
      }),
    );
  }

  private fetchPage(fetchMaxRecords: number, fromRecordId?: string, signal?: AbortSignal) {
    const parameters = {
      fetchDirection: 'FORWARD' as const,
      fetchMaxRecords,
      fromRecordId,
      type: TypeNames.QueryParametersTypeName,
    };
    return this.api.getRecords(...this.address, parameters, signal);
  }

  private openFate() {
    this.#unsure.isFateOpen = true;
    this.setRefreshNeeded(true);
  }

  /** What a row now holds is saved, and so is all that was sent for one that is no longer in the list. */
  private settle({ records, hasMore }: Page, isFateOpen: boolean) {
    const former = this.#scroller.buffer;
    for (const { id, properties } of this.#unsure.sent) {
      const place = former.findIndex((record) => record.id === id);
      const now = records.find((record) => record.id === id);
      const isHeld = (edit: Property) => isAlike(edit, now?.propAtName(edit.name));
      const isNew = (edit: Property) => place >= 0 && !isAlike(edit, former[place]?.propAtName(edit.name));
      // Of a file a row only tells whether there is one. It has gone the way of the other values.
      const hasTakenAll =
        properties.some((edit) => isHeld(edit) && isNew(edit)) &&
        properties.every((edit) => isHeld(edit) || this.isLarge(edit));
      const held = hasTakenAll ? properties : properties.filter((edit) => isHeld(edit) && !this.isLarge(edit));
      // New rows above may have pushed it off the page, but then also those that followed it.
      const isFollowed = () => former.slice(place + 1).some((next) => records.some((record) => record.id === next.id));
      const hasLeft = isFateOpen && place >= 0 && (!hasMore || isFollowed());
      if (now) this.endEdits(id, held);
      else if (hasLeft) this.endEdits(id, properties);
    }
    if (isFateOpen) this.#unsure.isFateOpen = false;
    for (const record of records) {
      const isOutdated = (edit: Property) => {
        const newer = this.#newer.get(edit);
        return newer ? isAlike(newer, record.propAtName(edit.name)) : false;
      };
      this.endEdits(record.id, this.editsOf(record.id).filter(isOutdated));
    }
  }

  private forget(saved: readonly Record[]) {
    this.#scroller.takeSaved(saved);
    for (const { id, properties } of saved) this.endEdits(id, properties);
  }
}
