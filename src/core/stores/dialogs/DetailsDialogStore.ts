import { action, computed, makeObservable, observable, type ObservableMap, override, when } from 'mobx';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { SessionStore } from '@/core/stores/SessionStore';
import type { FocusableField } from '@/core/uiHelper/focus';
import { type OpenLayer, openLayers } from '@/device/layers/openLayers';
import { presses } from '@/device/strayPress/presses';
import {
  type Record as DataRecord,
  DialogMessageCode,
  type EditorDialog,
  hasMembers,
  haveSameContent,
  isRefusal,
  Log,
  messageOf,
  Property,
  propertyFormatter,
  type PropertyValue,
  RecordBuffer,
  RedirectionUtil,
  ViewModeEnum,
} from '@/sdk';
import { Choices } from './Choices';
import { type DialogAnswer, DialogStore, type MenuAction } from './DialogStore';
import { SideEffects } from './SideEffects';

/** A value as it was typed, and the edit that the dialog made of it: "1." is the number 1 there. */
interface Entry {
  value: PropertyValue;
  edit?: Property;
}

/** What else the record held, on which the offered values may depend, and the property's own edit. */
interface Offer {
  record: DataRecord;
  edit?: Property;
  /** The record was read since. What another part of the form has saved may offer other values. */
  isOutdated?: boolean;
}

/**
 * A dialog with one record. The unsaved edits are its model's, whose draft says when they change and end. This store
 * shows them as they were typed, and lets each property be observed by itself.
 */
export class DetailsDialogStore<Model extends EditorDialog = EditorDialog> extends DialogStore<Model> {
  readInProgress = false;
  writeInProgress = false;
  /** The record with its edits, as of the server's last answer. */
  record: DataRecord | null = null;
  /** As they were read. */
  readonly properties = observable.map<string, Property>({}, { deep: false });
  /** The dialog's unsaved edits, as a field shows them. */
  readonly propBuffer = observable.map<string, Property>({}, { deep: false });
  readonly tabSequence: FocusableField[] = [];
  readonly availableValuesMap = observable.map<string, PropertyValue[]>({}, { deep: false });
  readonly sideEffects = new SideEffects(this);
  private readonly choices = new Choices((name) => this.lostLabels.push(this.labelOf(name)));
  private readonly entries = new Map<string, Entry>();
  /** By property, for what its available values were asked. */
  private readonly offers = new Map<string, Offer>();
  /** Picked from values that were offered beside other fields than there are now. */
  private readonly doubtfulPicks = new WeakSet<Property>();
  /** The server has ended the editing, as a save does, but there are unsaved edits. */
  isEditingCutOff = false;
  /** What lay open above the record when it last gave way to another one, and when that was, if a timer brought it. */
  replaced: { at: number; beneath?: OpenLayer } = { at: 0 };
  private runningReads = 0;

  constructor(sessionStore: SessionStore, parentDialogStore?: DialogStore) {
    super(sessionStore, parentDialogStore);
    makeObservable(this, {
      readInProgress: observable,
      writeInProgress: observable,
      record: observable.ref,
      propertyNames: computed,
      hasUnsavedChanges: computed,
      setDialog: override,
      readRecord: action,
      setRecord: action,
      setPropertyValue: action,
      setMultiplePropertyValues: action,
      setReadInProgress: action,
      setWriteInProgress: action,
    });
  }

  get propertyNames() {
    return [...this.properties.keys()];
  }

  override get isSaveInProgress() {
    return this.writeInProgress;
  }

  override get hasUnsavedChanges() {
    return this.propBuffer.size > 0;
  }

  override get edits() {
    return [...this.propBuffer.values()].map(({ name, value }) => ({
      name,
      label: this.labelOf(name),
      value,
      storedValue: this.properties.get(name)?.value,
    }));
  }

  getProperty(name: string, fromBuffer = true) {
    return (fromBuffer ? this.propBuffer.get(name) : undefined) ?? this.properties.get(name);
  }

  getAvailableValues(name: string) {
    return this.availableValuesMap.get(name);
  }

  override setDialog(dialog: Model) {
    const wasEditing = this.isEditingCutOff || this.dialog?.isWriteMode;
    super.setDialog(dialog);
    this.isEditingCutOff = wasEditing && dialog.isReadMode && dialog.buffer.edits.length > 0;
    if (wasEditing && !this.isEditingCutOff) this.endChoicesIfRead();
    if (this.record && dialog.record.properties.length > 0) this.setRecord(dialog.buffer);
  }

  /** The dialog's unsaved edits stay over the record. What has not changed keeps its identity and wakes nobody. */
  setRecord(record: DataRecord) {
    const snapshot = record.withProperties([]);
    if (this.record && this.record.id !== record.id) {
      // A new record stays the same when it is given an id.
      if (!this.record.isNew) this.choices.end();
      // What the former record had, and this one lacks, belongs to nobody.
      for (const name of this.propertyNames) if (!record.propAtName(name)) this.properties.delete(name);
    }
    if (!haveSameContent(this.record, snapshot)) this.record = snapshot;
    const { properties } = record instanceof RecordBuffer ? record.record : record;
    for (const property of properties) putIfChanged(this.properties, property);
    this.showEdits();
  }

  beginChoice() {
    return this.choices.begin();
  }

  setPropertyValue(name: string, value: PropertyValue, _record?: DataRecord) {
    const definition = this.dialog.propDefAtName(name);
    const property = this.dialog.buffer.propAtName(name);
    if (!definition || !property) return;
    this.choices.noteEntry(name);
    putIfChanged(this.propBuffer, new Property(name, value, definition.format, property.annotations));
    this.dialog.setPropertyValue(name, typeof value === 'string' ? value.trimEnd() : value);
    const edit = this.dialog.buffer.editAtName(name)!;
    this.entries.set(name, { value, edit });
    this.outdateInLists(this.dialog.record, edit);
    // On a phone a combo box keeps the focus, and its suggestions, while another field is changed.
    if (typeof value !== 'string' && this.offers.has(name) && !this.isOfferedNow(name)) this.doubtfulPicks.add(edit);
    this.recogniseTyped();
  }

  setMultiplePropertyValues(values: Map<string, PropertyValue> | Record<string, PropertyValue>) {
    for (const [name, value] of values instanceof Map ? values : Object.entries(values)) {
      this.setPropertyValue(name, value);
    }
  }

  setLargePropertyWithEncodedData(name: string, encodedData: string | null | undefined, mimeType?: string) {
    this.setPropertyValue(name, this.dialog.newLargePropertyWithEncodedData(encodedData, mimeType));
  }

  /** Forgets the unsaved edits, without a word to the server. */
  discardEdits() {
    this.dialog.discardEdits();
    this.setRecord(this.dialog.buffer);
  }

  /** The unsaved edits end, though the user has not given them up. */
  loseEdits() {
    this.dialog.loseEdits();
    this.setRecord(this.dialog.buffer);
  }

  setReadInProgress(flag: boolean) {
    this.readInProgress = flag;
  }

  setWriteInProgress(flag: boolean) {
    this.writeInProgress = flag;
  }

  override refresh() {
    return this.readRecord();
  }

  async readRecord() {
    // One that was under way when another failed knows nothing of what that was to show.
    const { hasMissedReload } = this;
    try {
      await this.handleReadProgress(
        this.readUntilFresh(async () => {
          if (this.dialog.isModeDue) await this.learnFate();
          const { round } = this.dialog;
          await this.dialog.read(async () => {
            const form = this.getRootDialogStore();
            // What is under way may have led on to another record, which its answer tells.
            await when(() => !(this.isActionInProgress || form.isSaveInProgress));
            await form.finishNaming();
          });
          for (const offer of this.offers.values()) offer.isOutdated = true;
          if (this.dialog.round !== round) this.noteOtherRecord();
          // Another read may follow, and what is typed meanwhile belongs to this record.
          if (this.record) this.setRecord(this.dialog.buffer);
        }),
      );
      if (hasMissedReload) this.hasMissedReload = false;
    } catch (error) {
      // What was never shown leaves nobody in doubt.
      this.hasMissedReload ||= this.isRefreshNeeded && this.record !== null;
      // While the flag stayed up, the next call for a reload would wake nobody. A first read stays due.
      if (this.record) this.setIsRefreshNeeded(false);
      throw error;
    } finally {
      this.setRefreshTriggerByTimer(false);
      // Without a network, they and the reload would call for each other without end.
      if (!this.dialog.isReloadAwaited) this.sideEffects.resume();
    }
  }

  async processSideEffects(name: string, value: PropertyValue) {
    const isOpenChoice = this.openChoices.some((edit) => edit.name === name);
    if (isOpenChoice) await this.lookUpTyped();
    const cause = this.dialog.buffer.editAtName(name);
    const edit = this.isChosen(name) ? cause : undefined;
    await this.handleReadProgress(this.dialog.processSideEffects(name, edit ? edit.value : value));
    // Until the answer came, the lists offered what went with the fields that it has changed.
    for (const later of cause ? this.dialog.editsSince(cause) : [])
      if (this.offers.has(later.name) && !this.isOfferedNow(later.name)) {
        this.doubtfulPicks.add(later);
        this.offers.delete(later.name);
      }
    this.getRootDialogStore().takenAnswers++;
  }

  override finishSideEffects() {
    return this.sideEffects.finish();
  }

  override async finishReload() {
    if (this.readInProgress && this.dialog.isReloadAwaited) await this.readAgain();
  }

  override async finishNaming() {
    if (this.dialog.mayBeNamed) await this.readRecord();
  }

  override async finishSaves() {
    if (!this.dialog.isIdDue && !this.dialog.mayBeStored) return;
    await this.readRecord().catch(throwUnlessRefused);
  }

  /** Before edits are sent, what the last action has led to is on the screen, and what follows from them is worked out. */
  async finishEdits() {
    await this.sideEffects.beforeRepeat(async () => {
      // What is sent may lead the records beside this one on to others, which would get what a slow request brings for them.
      await this.getRootDialogStore().finishSideEffects();
      await this.finishRequests();
    });
    await this.sideEffects.repeatUnsound();
  }

  async writeRecord() {
    await this.finishRequests();
    const answer = await this.handleWriteProgress(this.dialog.write(this.refuseToReplace)).catch(
      this.loseShutIfRefused,
    );
    if (this.dialog.mayAskFirst(answer)) await this.readRecord().catch(Log.error);
    return answer;
  }

  async openReadMode() {
    this.dialog.stopUpload();
    const { mayBeStored } = this.dialog;
    // A number that was given up would stand there as if it were stored.
    const answer = await this.sideEffects.holdDuring(() => this.dialog.changeViewMode(ViewModeEnum.READ));
    this.choices.giveUp();
    return this.asTransaction(() => {
      this.takeAnswer(answer);
      if (this.record) this.setRecord(this.dialog.buffer);
      // A list beside it must not go on showing what was there before.
      if (mayBeStored) this.getRootDialogStore().setIsRefreshNeeded(true);
      return answer;
    });
  }

  async openWriteMode() {
    return this.takeAnswer(await this.dialog.changeViewMode(ViewModeEnum.WRITE));
  }

  /**
   * In read mode unsaved edits would look as if they had been saved: editing opens again, or they are lost. Fails where the
   * line breaks: then the fields stay open, and the next save asks the server again.
   */
  async goOnEditing() {
    // An action may have stored them before it ended the editing. Only the record tells.
    if (this.dialog.isReloadAwaited) await this.readRecord().catch(Log.error);
    try {
      const answer = this.hasUnsavedChanges ? await this.openWriteMode() : undefined;
      // No page follows this answer, which does not say in which mode the dialog is now.
      if (RedirectionUtil.isRedirection(answer)) await this.getRootDialogStore().refresh();
    } catch (error) {
      if (!isRefusal(error)) {
        this.showAsOpen();
        throw error;
      }
      Log.error(error);
    } finally {
      if (this.dialog.isReadMode && this.hasUnsavedChanges) this.loseEdits();
      this.isEditingCutOff = false;
      this.endChoicesIfRead();
    }
  }

  /** The action is about the dialog's own record, so it has no targets. */
  override async performMenuAction({ actionId }: MenuAction) {
    await this.finishRequests();
    const { round } = this.dialog;
    const found = await this.dialog.findContents();
    this.requireSameRecord(round);
    this.refuseToReplace(found);
    return super.performMenuAction({ actionId }).catch(this.loseShutIfRefused);
  }

  updateAvailableValues(name: string) {
    return this.batchUpdateAvailableValues([name]);
  }

  async batchUpdateAvailableValues(names: readonly string[]) {
    const offers = names.map((name): [string, Offer] => [name, this.offerFor(name)]);
    const answers = names.map(async (name) => [name, await this.dialog.getAvailableValues(name)] as const);
    this.availableValuesMap.merge(await Promise.all(answers));
    for (const [name, offer] of offers) this.offers.set(name, offer);
    this.recogniseTyped();
  }

  async handleReadProgress(read: Promise<unknown>) {
    this.countReads(1);
    try {
      await read;
    } catch (error) {
      this.countReads(-1);
      throw error;
    }
    this.asTransaction(() => {
      this.setRecord(this.dialog.buffer);
      this.updateDialogObservables();
      this.setDataChange();
      this.countReads(-1);
    });
  }

  /** What the user enters while the write is under way is not part of it, and is still unsaved afterwards. */
  async handleWriteProgress(write: Promise<DialogAnswer>) {
    this.setWriteInProgress(true);
    const answer = await write.catch((error: unknown) => {
      this.setWriteInProgress(false);
      throw error;
    });
    return this.asTransaction(() => {
      this.takeAnswer(answer);
      this.setRecord(this.dialog.buffer);
      this.setDataChange();
      this.setWriteInProgress(false);
      return answer;
    });
  }

  /** The coded values of which only the text counts so far. Most were typed into a combo box. */
  private get openChoices() {
    return this.dialog.buffer.edits.filter(
      (edit) =>
        edit.value && (typeof edit.value === 'string' || this.doubtfulPicks.has(edit)) && this.isChosen(edit.name),
    );
  }

  /** Whoever types quickly is done before the offered values are there. Without them the server decides on the text. */
  private async lookUpTyped() {
    const failed = new Set<string>();
    // What is recognised in one field, or entered meanwhile, may decide what another one offers.
    const next = () => this.openChoices.find(({ name }) => !failed.has(name) && !this.isOfferedNow(name))?.name;
    for (let name = next(); name; name = next()) {
      try {
        await this.updateAvailableValues(name);
      } catch (error) {
        failed.add(name);
        Log.error(error);
      }
    }
  }

  /** A text that names one of the offered values in full stands for it, as if it had been picked. */
  private recogniseTyped() {
    for (const edit of this.openChoices) {
      const { name } = edit;
      // What was asked for after the text was typed holds, whatever else has been entered since.
      const isKnown = this.offers.get(name)?.edit === edit || this.isOfferedNow(name);
      if (!isKnown) continue;
      this.doubtfulPicks.delete(edit);
      const offered = this.getAvailableValues(name) ?? [];
      const text = propertyFormatter.formatForWrite(edit);
      const named = offered.filter((choice) => propertyFormatter.formatForWrite({ value: choice }) === text);
      if (named.length !== 1) continue;
      this.dialog.readEditAs(name, named[0]);
      this.entries.set(name, { value: this.propBuffer.get(name)?.value, edit: this.dialog.buffer.editAtName(name) });
    }
  }

  /** A photo that comes after a save went without it would pass for stored. While the editing goes on, it is unsaved. */
  private endChoicesIfRead() {
    if (this.dialog.isReadMode) this.choices.end();
  }

  private isOfferedNow(name: string) {
    const offer = this.offers.get(name);
    return !offer?.isOutdated && haveSameContent(offer?.record, this.offerFor(name).record);
  }

  private showAsOpen() {
    const { dialog } = this;
    dialog.viewMode = ViewModeEnum.WRITE;
    // Observers see nothing but a new reference.
    this.asTransaction(() => {
      this.dialog = null!;
      this.dialog = dialog;
    });
  }

  private offerFor(name: string): Offer {
    const { buffer } = this.dialog;
    return { record: buffer.withProperties([new Property(name, null)]), edit: buffer.editAtName(name) };
  }

  private isChosen(name: string) {
    return this.dialog.propDefAtName(name)?.isObjRefType;
  }

  private async finishRequests() {
    // A read that was under way during a save tells of the record, but not whether the editing has ended.
    if (this.dialog.isReloadAwaited || this.dialog.isModeDue) await this.readAgain();
    // It may have been to show the next record, for which these entries are not.
    else if (this.hasMissedReload) await this.readAgain().catch(throwUnlessRefused);
    await this.lookUpTyped();
    await this.sideEffects.finish();
  }

  /** A save or an action that the server has taken may have ended the editing there, or the whole form. */
  private async learnFate() {
    try {
      await this.parentDialogStore?.getRootDialogStore().refresh();
    } catch (error) {
      // Whoever took it for lost would enter a new record twice.
      if (this.dialog.isFateOpen && hasMembers(error) && !(error instanceof Error)) {
        const { lang } = serviceFactory;
        error.message = lang.formatString(lang.dialog.errors.openFateMsg, messageOf(error));
      }
      throw error;
    }
  }

  /** The second half of a double press on "Approve" was not meant for it, nor any press before it can have been seen. */
  private noteOtherRecord() {
    presses.noteWindowChange();
    this.replaced = { at: this.isRefreshTriggeredByTimer ? Date.now() : 0, beneath: openLayers.topWindow };
  }

  /** A photo of others would be gone, so the user reads of it before he tries again, or afterwards if he has left the page. */
  private readonly refuseToReplace = (found: readonly Property[]) => {
    const form = this.getRootDialogStore();
    const isOpen = !form.isLeft && this.sessionStore.getOpenDialogStore(form.dialog?.id) === form;
    if (found.length === 0 || !isOpen) return;
    const { lang } = serviceFactory;
    const labels = found.map(({ name }) => this.labelOf(name)).join(', ');
    // As the server refuses: nothing has been sent.
    throw { message: lang.formatString(lang.dialog.errors.olderTextMsg, labels) };
  };

  /** What was unsaved when a session expires is told by itself. */
  private readonly loseShutIfRefused = (error: unknown): never => {
    if (isRefusal(error) && !(hasMembers(error) && error.code === DialogMessageCode.NO_SESSION)) {
      this.dialog.loseShut();
      if (this.record) this.setRecord(this.dialog.buffer);
    }
    throw error;
  };

  private async readAgain() {
    const { round } = this.dialog;
    await this.readRecord();
    if (this.isEditingCutOff) await this.goOnEditing();
    this.requireSameRecord(round);
  }

  private requireSameRecord(round: number) {
    if (this.dialog.round === round) return;
    const message = serviceFactory.lang.dialog.errors.otherRecordMsg;
    // The error panel would offer the stack, as for a fault of the program.
    throw Object.assign(new Error(message), { stack: undefined });
  }

  protected override labelOf(name: string) {
    return this.dialog.view.getLabelForProperty(name)?.value || name;
  }

  /** A text that the server only echoed stays as typed, or the blank before the next word would vanish. */
  private showEdits() {
    const { buffer } = this.dialog;
    for (const name of this.propBuffer.keys()) {
      if (buffer.editAtName(name)) continue;
      this.propBuffer.delete(name);
      this.entries.delete(name);
    }
    for (const edit of buffer.edits) {
      const entry = this.entries.get(edit.name);
      const value = typeof entry?.value === 'string' && edit.equals(entry.edit) ? entry.value : edit.value;
      const format = this.dialog.propDefAtName(edit.name)?.format;
      putIfChanged(this.propBuffer, new Property(edit.name, value, format, edit.annotations));
    }
  }

  private countReads(change: 1 | -1) {
    this.runningReads += change;
    this.setReadInProgress(this.runningReads > 0);
  }
}

function putIfChanged(properties: ObservableMap<string, Property>, property: Property) {
  if (!haveSameContent(properties.get(property.name), property)) properties.set(property.name, property);
}

/** A record that the server refuses to read would keep the request back for ever. */
function throwUnlessRefused(error: unknown) {
  if (!isRefusal(error)) throw error;
}
