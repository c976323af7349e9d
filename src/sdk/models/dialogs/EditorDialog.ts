import type { Property } from '@/sdk/models/records/Property';
import { Record } from '@/sdk/models/records/Record';
import type { RecordDef } from '@/sdk/models/records/RecordDef';
import { typedByDefinitions } from '@/sdk/models/records/typedByDefinitions';
import { withAllProperties } from '@/sdk/models/records/withAllProperties';
import { RedirectionUtil } from '@/sdk/models/RedirectionUtil';
import type { PropertyValue } from '@/sdk/models/values/PropertyValue';
import { isRefusal } from '@/sdk/refusals';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import { isAlike } from './contentOf';
import { Dialog } from './Dialog';
import { Draft } from './Draft';

/** A dialog with one record, or a form. `Draft` tells how long an edit lasts, and what may change it. */
export class EditorDialog extends Dialog {
  override type: string = TypeNames.EditorDialogTypeName;
  #draft = new Draft();
  /** Shared by all models of the dialog, so that an answer reaches the one on show whichever one asked. */
  #newest: { model: EditorDialog } = { model: this };

  /** The definitions as the form last came with them, without what follows from the edits, if those on show are others. */
  #openedDef?: RecordDef;

  /** What goes ahead of a save, so that the server can work out its side effects. */
  #upload: { control?: AbortController } = {};

  /** As last read; without properties before the first read. */
  get record() {
    return this.buffer.record;
  }

  /** The record with the unsaved edits. */
  get buffer() {
    return this.#draft.buffer;
  }

  /** Changes when the editing ends, and with it when another record comes. */
  get round() {
    return this.#draft.round;
  }

  /** Until the reload has come, nobody knows which record this is, and which edits are left. */
  get isReloadAwaited() {
    return this.#draft.isReloadAwaited;
  }

  /** A save or an action, of this dialog or another part of its form, may have ended the editing. */
  get isFateOpen() {
    return this.#draft.isFateOpen;
  }

  /** The form must be opened again before the next save. */
  get isModeDue() {
    return this.#draft.isFateOpen || this.#draft.isModeDue;
  }

  get mayBeStored() {
    return this.#draft.mayBeStored;
  }

  /** What others have entered where the user was typing. It is told once, and so is what is `known` from elsewhere. */
  takeNewer(known: readonly Property[] = []) {
    const newer = this.#draft.takeNewer(known);
    return this.isShared ? newer : known;
  }

  /**
   * What the last save or action has replaced, though the user had not seen it. Call it when the record has been read after a
   * save: what it shows then was made by that, if it was quicker than the read beside it, or is in the next record.
   */
  async takeReplaced() {
    const { replaced } = this.#draft;
    this.#draft.replaced = undefined;
    const values = (await replaced) ?? [];
    return values.filter((one) => {
      // The user's own shows as the same.
      if (this.isLarge(one)) return true;
      if (isAlike(one, this.buffer.propAtName(one.name))) return false;
      if (this.#draft.isOutcomeRead && !isAlike(one, this.record.propAtName(one.name))) return true;
      // States, times and prices are what actions enter.
      return (this.isDestroyed || typeof one.value === 'string') && !this.#draft.mayBeMade(one);
    });
  }

  /** An action is under way with what was entered here. */
  get isActedOn() {
    return this.isWriteMode && this.#draft.isActedOn;
  }

  /** Something was done in another dialog, and may have left a value in the server's draft, which ends with the page. */
  get mayHoldFound() {
    return this.isWriteMode && this.#draft.hasFound;
  }

  /** The record shows such a value. Hours that were booked there are stored, and change none. */
  get holdsFound() {
    return this.isWriteMode && this.#draft.holdsFound;
  }

  /** Something was entered since a save or an action last left. */
  get hasNewEntries() {
    return this.#draft.hasNewEntries;
  }

  /** A save may have given the new record an id, which the next read tells. */
  get isIdDue() {
    return this.#draft.isIdDue;
  }

  /** So may an action, where the record then holds what that has taken. */
  get mayBeNamed() {
    return this.#draft.mayBeNamed;
  }

  override continueFrom(previous: Dialog) {
    super.continueFrom(previous);
    if (!(previous instanceof EditorDialog)) return;
    this.#draft = previous.#draft;
    this.#newest = previous.#newest;
    this.#upload = previous.#upload;
    this.#newest.model = this;
    this.#draft.isFateOpen = false;
    this.#draft.isModeDue = false;
    this.#draft.mayHaveEnded = false;
    this.#draft.noteEnd(this.isReadMode);
    const former = previous.#openedDef ?? previous.recordDef;
    const isShut = (name: string) => former.propDefAtName(name)?.isWritable === true && this.isClosed(name);
    // All are closed in read mode, or while a colleague holds the record. Another view may only show a field.
    if (!this.recordDef.propertyDefs.some(({ isWritable }) => isWritable)) this.#openedDef = former;
    else if (previous.view.id === this.view.id) this.#draft.noteShut(isShut);
  }

  override setRefreshNeeded(isNeeded: boolean) {
    super.setRefreshNeeded(isNeeded);
    if (isNeeded) this.#draft.noteOwnDoing();
  }

  override awaitReload(isFateOpen = false) {
    super.awaitReload(isFateOpen);
    this.#draft.noteOwnDoing();
    this.#draft.noteEnd(false);
    this.#draft.mayHaveEnded = true;
    this.#draft.awaitReload(isFateOpen);
    if (isFateOpen) this.#draft.isFateOpen = true;
  }

  /**
   * Call it before a save. If that gets no answer, the mode of the form tells whether it was taken, unless an action has
   * ended the editing before.
   */
  requireMode() {
    if (this.#draft.mayHaveEnded) this.#draft.isModeDue = true;
  }

  override noteRequest() {
    super.noteRequest();
    this.#draft.noteOwnDoing();
    this.#draft.noteEnd(false);
    this.#draft.mayHaveEnded = true;
  }

  override noteNewId(id: string, taken?: readonly Property[]) {
    super.noteNewId(id, taken);
    this.#draft.noteNewId(id, taken);
  }

  override noteReturn(dialogId?: string, isBooked = false) {
    super.noteReturn(dialogId, isBooked);
    this.#draft.noteOwnDoing();
    this.#draft.mayHaveEnded = true;
    if (this.id === dialogId) this.#draft.resumeCarrier(this.isWriteMode);
    else if (!isBooked && this.isWriteMode && this.root.holds(dialogId)) this.#draft.noteVisit();
  }

  override discardEdits() {
    super.discardEdits();
    this.#draft.discard();
  }

  override loseEdits() {
    super.loseEdits();
    this.#draft.lose();
  }

  override loseFound(ended?: Record) {
    super.loseFound(ended);
    this.#draft.loseFound(this, ended);
  }

  /** Call it after a refusal. What was entered in a field that has closed since ends, so that the rest can be saved. */
  loseShut() {
    this.#draft.loseShut((name) => this.isClosed(name));
  }

  override get isLossUnsure() {
    return this.#draft.isLossUnsure;
  }

  override takeLostEdits() {
    return this.#draft.takeLost();
  }

  /** A typed text becomes a value of the property's type. */
  setPropertyValue(propertyName: string, value: PropertyValue) {
    this.noteFormer(value, propertyName);
    this.#draft.enter(this.toEdit(propertyName, value, this.buffer));
  }

  /** A typed text turns out to stand for a value. It is still the same entry. */
  readEditAs(propertyName: string, value: PropertyValue) {
    this.#draft.readAs(this.toEdit(propertyName, value, this.buffer));
  }

  /** What the user has entered after this edit. */
  editsSince(edit: Property) {
    return this.#draft.editsSince(edit);
  }

  /** Whether a save that is under way has taken the property's edit along. */
  isBeingSaved(propertyName: string) {
    return this.#draft.isBeingSaved(propertyName);
  }

  /** `finishNaming` has the parts read that may have given the new record its id. Otherwise another one has come. */
  async read(finishNaming?: () => Promise<unknown>): Promise<void> {
    const round = this.#draft.round;
    const noteRead = this.beginRead();
    const take = this.#draft.beginRead();
    const record = await this.api.getRecord(...this.address);
    if (this.#draft.wouldLoseEdits(record)) await finishNaming?.();
    if (this.isDestroyed) return;
    // Asked for before a save, the record may lack what was saved.
    if (round !== this.#draft.round) return this.read(finishNaming);
    const { isReadMode } = this.#newest.model;
    const shown = withAllProperties(typedByDefinitions(record, this.recordDef), this.recordDef);
    const { isNamed, taken } = take(shown, this.recordDef, isReadMode);
    if (isNamed) this.root.noteNewId(record.id, taken);
    noteRead();
  }

  /** For the way back from a dialog that an action has opened: only that tells what has become of the edits. */
  async compare() {
    const note = this.#draft.beginComparison();
    note(await this.fetchRecord());
  }

  /**
   * The photos, say, that would replace those of others, which the user has not seen. Call it before they travel: what they
   * replace is gone. On a dead line it fails, as they would.
   */
  async findContents() {
    const { firstContents, nextContents } = this.#draft;
    if (!this.isShared) return [];
    const record = firstContents.length > 0 ? await inTime(this.fetchRecord()) : undefined;
    const looks = nextContents.map((edit) =>
      this.hasNewerContent(edit).catch((error: unknown) => {
        // Some servers fail where there is no content any more.
        if (error instanceof Error) throw error;
        return false;
      }),
    );
    const isNewer = looks.length > 0 ? await inTime(Promise.all(looks)) : undefined;
    const replaced = this.#draft.noteContents(nextContents.filter((_, index) => isNewer?.[index]));
    return [...(record ? this.#draft.findContents(record) : []), ...replaced];
  }

  /**
   * Completes with a redirection, with the dialog's next model, or with nothing. `confirm` gets what `findContents` finds. If
   * it fails, nothing is sent.
   */
  async write(confirm?: (found: readonly Property[]) => void) {
    const replace = this.#draft.isOutdated ? this.#draft.beginReplacement() : undefined;
    return this.carryEdits(true, async (noteSaved) => {
      const edits = this.propertiesToWrite();
      const edited = this.record;
      const due = this.buffer.edits.filter(this.isDue);
      const found = await this.findContents();
      confirm?.(found);
      this.#draft.noteNewer(found);
      await this.writeLargeProperties(due);
      const replaced = replace ? await this.hearRecord(replace) : [];
      const record = this.toWireRecord(
        edits.filter((edit) => !replaced.includes(edit)),
        edited,
      );
      this.#draft.replaced = this.findReplaced(replace !== undefined);
      const answer = await this.awaitTaken(this.api.putRecord(...this.address, record));
      if (!this.mayAskFirst(answer)) noteSaved();
      const next = this.follow(answer);
      // Unless it has ended, the dialog is in read mode now. A redirection does not say so.
      if (!(next instanceof Dialog) && !this.isDestroyed) this.root.awaitReload(true);
      return next;
    });
  }

  override mayAskFirst(answer: unknown) {
    return this.view.type === TypeNames.DetailsTypeName && super.mayAskFirst(answer);
  }

  override async changeViewMode(mode: wire.ViewMode) {
    const next = await super.changeViewMode(mode);
    this.#draft.noteOwnDoing();
    // A redirection does not say in which mode the dialog is now. One to a dialog has that opened.
    if (!(next instanceof Dialog || RedirectionUtil.isDialogRedirection(next) || this.isDestroyed)) {
      this.#draft.isFateOpen = true;
      this.setRefreshNeeded(true);
    }
    return next;
  }

  /** The action carries the unsaved edits. They stay unsaved, unless a reload shows that it has replaced them. */
  override async performMenuActionWithId(
    actionId: string,
    targets?: readonly wire.ActionTarget[] | null,
    isGivenUp?: () => Promise<boolean | undefined>,
  ) {
    if (this.view.type === TypeNames.FormTypeName) return super.performMenuActionWithId(actionId, targets);
    const { isOutdated } = this.#draft;
    const replace = this.#draft.beginReplacement();
    return this.carryEdits(false, async () => {
      const edits = this.#draft.tell();
      const edited = this.record;
      await this.writeLargeProperties(this.buffer.edits.filter(this.isDue));
      // What is entered meanwhile, such as the next item that is scanned, is not for this action.
      const replaced = isOutdated ? await this.hearRecord(replace) : [];
      const pendingWrites = this.toWireRecord(
        edits.filter((edit) => !replaced.includes(edit)),
        edited,
      );
      if (await isGivenUp?.()) return undefined;
      const parameters = targets?.length ? { targets: [...targets], pendingWrites } : { pendingWrites };
      this.#draft.replaced = this.findReplaced(isOutdated);
      const next = await this.performAction(actionId, parameters);
      // "Print" has changed nothing.
      const isQuiet = !(next instanceof Dialog || next?.refreshNeeded || RedirectionUtil.isDialogRedirection(next));
      if (isQuiet && !this.isDestroyed) void this.#draft.keepReplaced();
      return next;
    });
  }

  protected override writeLargeProperties(edits: readonly Property[], recordId?: string, signal?: AbortSignal) {
    const due = edits.filter((edit) => !this.#draft.hasMadeWay(edit));
    this.#draft.noteUpload(due);
    return super.writeLargeProperties(due, recordId, signal);
  }

  /** The piece that is under way is the last one. */
  stopUpload() {
    this.#upload.control?.abort();
  }

  /** An answer or failure that comes after the dialog was saved, cancelled or closed changes nothing. */
  async processSideEffects(propertyName: string, value: PropertyValue) {
    if (this.isDestroyed) return;
    const round = this.#draft.round;
    const changed = this.toEdit(propertyName, value);
    const take = this.#draft.beginSideEffects(propertyName, this.#newest.model.recordDef);
    const replace = this.#draft.isOutdated ? this.#draft.beginReplacement() : undefined;
    try {
      if (this.isLarge(changed)) {
        const { signal } = (this.#upload.control = new AbortController());
        this.#draft.noteNewer(await this.findContents());
        // The next record may have come meanwhile.
        if (round !== this.#draft.round) return;
        await this.writeLargeProperties([changed], undefined, signal);
        if (signal.aborted) return;
      }
      // The server's draft would hide what somebody has stored in place of an edit.
      if (replace) await this.hearRecord(replace);
      if (round !== this.#draft.round) return;
      const { record, recordDef } = await this.api.propertyChange(...this.address, propertyName, {
        propertyValue: this.isLarge(changed) ? null : changed.toJSON().value,
        pendingWrites: this.pendingWrites(),
        type: TypeNames.SideEffectsParameters,
      });
      if (round !== this.#draft.round || !record) return;
      const { model } = this.#newest;
      const definitions = recordDef ?? model.recordDef;
      if (!take(typedByDefinitions(record, definitions), definitions)) return;
      model.#openedDef ??= model.recordDef;
      model.recordDef = definitions;
    } catch (error) {
      if (round === this.#draft.round) throw error;
    }
  }

  /** Only the edits, so that a save never undoes what somebody else changed in another field. */
  protected propertiesToWrite(): readonly Property[] {
    return this.buffer.edits;
  }

  /** The form may have been opened again since this model has sent its request. */
  protected override markDestroyed() {
    super.markDestroyed();
    this.#newest.model.dialogMode = 'DESTROYED';
  }

  protected override pendingWrites() {
    return this.toWireRecord(this.#draft.tell());
  }

  protected override shownValueOf(propertyName: string) {
    return this.buffer.propAtName(propertyName)?.value;
  }

  /** Others can change the record, but no search. What a form for a new one suggests may change by itself. */
  private get isShared() {
    const isOwn = this.isSearchDialog || this.record.isNew || this.dialogMode === 'CREATE';
    return this.view.type === TypeNames.DetailsTypeName && !isOwn;
  }

  /**
   * Call it right before a save or an action leaves, which does not wait: the user may lock the phone now. Others may have
   * changed what he was writing on, for minutes, or before the record was read after "Edit".
   */
  private async findReplaced(isRead: boolean) {
    const known = this.takeNewer();
    const isDue = this.isShared && !isRead && (this.#draft.mayHideNews || this.isRefreshNeeded);
    if (!isDue || this.buffer.edits.length === 0) return known;
    const look = this.#draft.beginLook();
    const record = await this.fetchRecord().catch(() => {});
    return record ? [...known, ...look(record)] : known;
  }

  /** Gives the edits that end with it. A slow line brings it, on a dead one nothing waits for it. */
  private async hearRecord(replace?: ReturnType<Draft['beginReplacement']>) {
    const record = await inTime(this.fetchRecord()).catch(() => {});
    if (!record) return [];
    const replaced = replace?.(record) ?? [];
    this.#draft.see(record);
    return replaced;
  }

  private async fetchRecord() {
    return withAllProperties(
      typedByDefinitions(await this.api.getRecord(...this.address), this.recordDef),
      this.recordDef,
    );
  }

  private async carryEdits<Answer>(isSave: boolean, request: (noteSaved: () => void) => Promise<Answer>) {
    const { succeed, end } = this.#draft.carry(isSave);
    try {
      const answer = await request(succeed);
      end(false);
      return answer;
    } catch (error) {
      end(true, isRefusal(error));
      if (isRefusal(error)) void this.#draft.keepReplaced();
      throw error;
    }
  }

  /**
   * Of a field that an action has closed, a server would refuse what the action has taken, and nobody could empty it. But it
   * stays unsaved: if the server's draft ends, the field opens again.
   */
  private readonly isDue = (edit: Property) => !(this.#draft.isTaken(edit) && this.isClosed(edit.name));

  private isClosed(name: string) {
    return this.propDefAtName(name)?.isWritable === false;
  }

  /** While a photo goes ahead, a read may bring the next record, for which these are not. A new one may get its id. */
  private toWireRecord(properties: readonly Property[], edited = this.record) {
    const record = edited.isNew ? this.record : edited;
    const { id, dialogName = this.dialogName, dialogAlias = this.dialogAlias } = record;
    const small = properties.filter((property) => !this.isLarge(property) && this.isDue(property));
    return new Record(id || (this.recordId ?? ''), small, [], dialogName, dialogAlias).toJSON();
  }
}

/** Nothing if it is refused, or takes too long. */
function inTime<Answer>(look: Promise<Answer>) {
  const limit = new Promise<undefined>((resolve) => setTimeout(resolve, 15_000));
  return Promise.race([look, limit]).catch((error: unknown) => {
    if (!isRefusal(error)) throw error;
    return undefined;
  });
}
