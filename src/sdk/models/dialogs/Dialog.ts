import type { BrisvaneApiImpl } from '@/sdk/BrisvaneApiImpl';
import { PropertyFormatter } from '@/sdk/models/formatting/PropertyFormatter';
import { Property } from '@/sdk/models/records/Property';
import type { Record } from '@/sdk/models/records/Record';
import { RecordDef } from '@/sdk/models/records/RecordDef';
import { typedProperty } from '@/sdk/models/records/typedByDefinitions';
import type { Redirection } from '@/sdk/models/Redirection';
import { RedirectionUtil } from '@/sdk/models/RedirectionUtil';
import { LargeProperty } from '@/sdk/models/values/LargeProperty';
import type { PropertyValue } from '@/sdk/models/values/PropertyValue';
import { DialogView } from '@/sdk/models/views/DialogView';
import { writeBackActionPerformed } from '@/sdk/proxy/proxyTools';
import { isRefusal } from '@/sdk/refusals';
import { TypeNames } from '@/sdk/TypeNames';
import { hasMembers } from '@/sdk/values/objects';
import type * as wire from '@/sdk/wire';
import { hasData } from './hasData';
import { type ChunkReader, readInChunks, type StreamConsumer } from './readInChunks';
import { toWriteChunks } from './toWriteChunks';

export type DialogFacade = Pick<BrisvaneApiImpl, 'dialogApi' | 'session' | 'locale'>;

/** The content of each large value that has been asked for. A record that is read again brings new values. */
const contents = new WeakMap<LargeProperty, Promise<LargeProperty>>();

/** By what the user has entered, the large value that he has seen there before. */
const formerValues = new WeakMap<LargeProperty, LargeProperty>();

/** The handle on one open dialog of the server. `EditorDialog` adds its record, `QueryDialog` its list of records. */
export class Dialog {
  type: string = TypeNames.DialogTypeName;
  id = '';
  tenantId = '';
  sessionId = '';
  dialogName?: string;
  dialogAlias?: string;
  description = '';
  dialogMode?: wire.DialogMode;
  viewMode: wire.ViewMode = 'READ';
  view = new DialogView();
  recordDef = new RecordDef();
  recordId?: string;
  rootDialogId?: string;
  children?: Dialog[];
  referringObject?: wire.ReferringObject;
  defaultActionId?: string;
  selectedViewId?: string;
  availableViews?: wire.ViewDescriptor[];
  isSearchDialog = false;
  openedChildId?: string;
  /** In the answer to a save or a change of mode, the server's call for a reload. Ask `isRefreshNeeded` what is due. */
  refreshNeeded = false;

  #facade?: DialogFacade;
  #formatter?: PropertyFormatter;
  #parent?: Dialog;
  /**
   * How often a read was called for, how many of those calls have had theirs, and how often only opening the form again
   * would tell what a request has done. All models of a dialog share it.
   */
  #reads = { requested: 0, served: 0, openFates: 0 };

  static isSearchDialog(dialog: Dialog) {
    return dialog.isSearchDialog;
  }

  static loadLargeProperty(readChunk: ChunkReader, consumer?: StreamConsumer) {
    return readInChunks(readChunk, consumer);
  }

  get parentDialog() {
    return this.#parent;
  }

  /** The data has not been read since this model came, or since a reload was last called for. */
  get isRefreshNeeded() {
    return this.#reads.served < this.#reads.requested;
  }

  /** Changes whenever a form that is on its way may know nothing of what a request has done since. */
  get openFates() {
    return this.#reads.openFates;
  }

  get isDestroyed() {
    return this.dialogMode === 'DESTROYED';
  }

  get isReadViewMode() {
    return !this.isWriteMode;
  }

  get isReadMode() {
    return !this.isWriteMode;
  }

  get isWriteMode() {
    return this.viewMode === 'WRITE';
  }

  get isDataViewStyle() {
    return this.view.style === 'DATA';
  }

  get isHeaderViewStyle() {
    return this.view.style === 'HEADER';
  }

  get isFooterViewStyle() {
    return this.view.style === 'FOOTER';
  }

  get paneTitle() {
    return this.view.findTitle() || this.description;
  }

  /** Ties the dialog and its children to the session in which they were opened. */
  initialize(facade: DialogFacade, parent?: Dialog) {
    this.#facade = facade;
    this.#parent = parent;
    this.tenantId ||= parent?.tenantId ?? facade.session?.tenantId ?? '';
    this.sessionId ||= parent?.sessionId ?? facade.session?.id ?? '';
    if (this.hasData) this.#reads.requested++;
    for (const child of this.children ?? []) child.initialize(facade, this);
  }

  /** Takes over the data and unsaved edits of an older model of the same dialog, as after its form was opened again. */
  continueFrom(previous: Dialog) {
    if (this.#reads !== previous.#reads) {
      this.#reads = previous.#reads;
      // All that there is to read of a form has come with its new model.
      if (this.hasData) this.#reads.requested++;
      else this.#reads.served = this.#reads.requested;
    }
    for (const child of this.children ?? []) {
      const previousChild = previous.children?.find(({ id }) => id === child.id);
      if (previousChild) child.continueFrom(previousChild);
    }
  }

  /** Calls for a read of this dialog's data and of its children's, or gives up the reads that are due. */
  setRefreshNeeded(isNeeded: boolean) {
    if (!isNeeded) this.#reads.served = this.#reads.requested;
    else if (this.hasData) this.#reads.requested++;
    for (const child of this.children ?? []) child.setRefreshNeeded(isNeeded);
  }

  /** Forgets the unsaved edits, without a word to the server. */
  discardEdits() {
    for (const child of this.children ?? []) child.discardEdits();
  }

  /** The unsaved edits end, though the user has not given them up. */
  loseEdits() {
    for (const child of this.children ?? []) child.loseEdits();
  }

  /** Some of the edits that `takeLostEdits` gives may be stored. */
  get isLossUnsure() {
    return false;
  }

  /** The edits that have ended against the user's will and went nowhere. They are told once. */
  takeLostEdits(): readonly Property[] {
    return [];
  }

  /**
   * The form ends without an action that may store what was found in other dialogs for its parts. But its end may have come
   * with a save of this record, which several parts can show.
   */
  loseFound(ended?: Record) {
    for (const child of this.children ?? []) child.loseFound(ended);
  }

  /**
   * A save or an action may have led this dialog and its children on to other records. Only a read will tell. While its
   * fate is open, it may also have ended the editing, or the form, which is opened again before the read.
   */
  awaitReload(isFateOpen = false) {
    if (isFateOpen) this.#reads.openFates++;
    for (const child of this.children ?? []) child.awaitReload(isFateOpen);
  }

  /** The rows of a list are being saved, which may end the editing of the whole form. */
  noteRequest() {
    for (const child of this.children ?? []) child.noteRequest();
  }

  /**
   * The save of a part has given its new record this id. Other parts may show the same record. An action, which has `taken`
   * these edits, may also have found a stored one: then the other parts hold what nobody has entered.
   */
  noteNewId(id: string, taken?: readonly Property[]) {
    for (const child of this.children ?? []) child.noteNewId(id, taken);
  }

  /**
   * The user has come back from other dialogs, in which the editing here may have ended. One of them may have been opened
   * by a save or an action of the dialog with this id. What was booked there (`isBooked`) is stored, not found for a draft.
   */
  noteReturn(dialogId?: string, isBooked = false) {
    for (const child of this.children ?? []) child.noteReturn(dialogId, isBooked);
  }

  /** Whether the id is that of this dialog, or of one of its children. */
  holds(dialogId?: string): boolean {
    return this.id === dialogId || (this.children ?? []).some((child) => child.holds(dialogId));
  }

  propDefAtName(propertyName: string) {
    return this.recordDef.propDefAtName(propertyName);
  }

  isReadModeFor(propertyName: string) {
    return this.isReadMode || !this.propDefAtName(propertyName)?.isWritable;
  }

  findMenuAt(actionId: string) {
    return this.view.menu?.findAtActionId(actionId);
  }

  newLargePropertyWithEncodedData(encodedData: string | null | undefined, mimeType?: string) {
    return new LargeProperty(encodedData ?? '', mimeType);
  }

  /** A photo may take long on its way ahead of the action, which does not follow it if `isGivenUp` by then. */
  async performMenuActionWithId(
    actionId: string,
    targets?: readonly wire.ActionTarget[] | null,
    _isGivenUp?: () => Promise<boolean | undefined>,
  ): Promise<Dialog | Redirection | undefined> {
    return this.performAction(actionId, { targets: [...(targets ?? [])] });
  }

  /** Going back to read mode is the user's "Cancel": once it has succeeded the edits are gone. */
  async changeViewMode(mode: wire.ViewMode) {
    const answer = await this.awaitTaken(this.api.changeMode(...this.address, mode));
    if (mode === 'READ') this.discardEdits();
    return this.follow(answer) ?? this;
  }

  async openView({ id }: wire.ViewDescriptor) {
    return this.follow(await this.awaitTaken(this.api.changeView(...this.address, id))) ?? this;
  }

  /** A save that leads on to another form may have stored everything, or nothing yet: "Save anyway?". A read will tell. */
  mayAskFirst(answer: unknown) {
    const leadsOn = RedirectionUtil.isDialogRedirection(answer) && !this.isWayBack(answer);
    return leadsOn && !answer.referringObject?.sourceDestroyed;
  }

  async getAvailableValues(propertyName: string): Promise<PropertyValue[]> {
    const answer = await this.api.getAvailableValues(...this.address, propertyName, {
      pendingWrites: this.pendingWrites(),
      type: TypeNames.AvailableValuesParametersTypeName,
    });
    const values = Array.isArray(answer) ? answer : (answer?.arrayResult ?? answer?.items ?? []);
    return values.map((value) => typedProperty(Property.fromJSON({ name: propertyName, value }), this.recordDef).value);
  }

  /** Reads the content once for each value of a record; a read that failed is tried again at the next call. */
  async readLargeProperty(propertyName: string, recordId?: string): Promise<LargeProperty> {
    const read = () => readInChunks((parameters) => this.readChunk(propertyName, { ...parameters, recordId }));
    const value = this.shownValueOf(propertyName, recordId);
    if (!(value instanceof LargeProperty)) return read();
    if (value.isLoaded) return value;
    const content = contents.get(value) ?? read();
    contents.set(value, content);
    try {
      return await content;
    } catch (error) {
      contents.delete(value);
      throw error;
    }
  }

  async destroy(isBackAction = false) {
    if (isBackAction) writeBackActionPerformed(...this.address);
    await this.api.deleteDialog(...this.address);
    this.discardEdits();
    this.markDestroyed();
  }

  protected get api() {
    return this.facade.dialogApi;
  }

  protected get address() {
    return [this.tenantId, this.sessionId, this.id] as const;
  }

  protected pendingWrites(): wire.DataRecord | undefined {
    return undefined;
  }

  protected shownValueOf(_propertyName: string, _recordId?: string): PropertyValue {
    return undefined;
  }

  protected readChunk(propertyName: string, parameters: wire.ReadLargePropertyParameters): ReturnType<ChunkReader> {
    return this.api.getEditorProperty(...this.address, propertyName, parameters);
  }

  /** Call it before the user's photo, say, takes the place of the one on show. */
  protected noteFormer(value: PropertyValue, propertyName: string) {
    const shown = this.shownValueOf(propertyName);
    if (value instanceof LargeProperty && shown instanceof LargeProperty)
      formerValues.set(value, formerValues.get(shown) ?? shown);
  }

  /** Whether there is another content by now than the user has seen. The first piece tells, without its uneven end. */
  protected async hasNewerContent({ name, value }: Property) {
    const former = value instanceof LargeProperty ? formerValues.get(value) : undefined;
    const reading = former && contents.get(former);
    if (!reading) return false;
    // Nobody has seen one that is still on its way, and a slow line would take long to bring it.
    const seen = await Promise.race([reading, Promise.resolve(undefined)]).catch(() => {});
    if (!seen?.value) return false;
    const parameters = { sequence: 0, maxBytes: 8192, type: TypeNames.ReadLargePropertyParameters };
    // Some servers answer nothing where there is no content any more.
    const piece: Partial<wire.LargeProperty> | null = await this.readChunk(name, parameters);
    return !seen.value.startsWith(piece?.value?.slice(0, -4) ?? '');
  }

  protected async performAction(actionId: string, parameters: Omit<wire.ActionParameters, 'type'>) {
    const body = { ...parameters, type: TypeNames.ActionParametersTypeName };
    const answer = await this.awaitTaken(this.api.performAction(...this.address, actionId, body));
    const next = this.follow(answer) ?? answer;
    const leadsBack = this.isWayBack(next);
    if (leadsBack || next?.refreshNeeded) this.root.awaitReload(leadsBack);
    return next;
  }

  /** Without the server's own answer, a request may have been taken all the same. */
  protected async awaitTaken<Answer>(request: Promise<Answer>) {
    try {
      return await request;
    } catch (error) {
      if (!isRefusal(error)) this.root.awaitReload(true);
      throw error;
    }
  }

  /** Notes what a redirection says about this dialog, or makes an answered dialog this one's successor. */
  protected follow(answer: unknown): Dialog | Redirection | undefined {
    if (RedirectionUtil.isRedirection(answer)) {
      if (answer.referringObject.sourceDestroyed) this.markDestroyed();
      else if (answer.refreshNeeded) this.noteCallForReload();
      return answer;
    }
    if (!(answer instanceof Dialog)) return undefined;
    answer.tenantId = this.tenantId;
    answer.sessionId = this.sessionId;
    answer.initialize(this.facade, this.#parent);
    if (answer.id === this.id) answer.continueFrom(this);
    if (this.#parent)
      this.#parent.children = this.#parent.children?.map((child) => (child.id === answer.id ? answer : child));
    if (answer.refreshNeeded && !answer.isDestroyed) answer.noteCallForReload();
    return answer;
  }

  /** Call the result when the read has succeeded. A reload that is called for in between is still due then. */
  protected beginRead() {
    const reads = this.#reads;
    const { requested } = reads;
    return () => {
      reads.served = Math.max(reads.served, requested);
    };
  }

  protected toEdit(propertyName: string, value: PropertyValue, record?: Record) {
    const definition = this.propDefAtName(propertyName);
    const property = record?.propAtName(propertyName);
    return new Property(
      propertyName,
      this.formatter.parse(value, definition),
      definition?.format ?? property?.format,
      property?.annotations,
    );
  }

  /** Large values travel by themselves, before the record, which leaves them out. */
  protected isLarge({ name, value }: Property) {
    return value instanceof LargeProperty || this.propDefAtName(name)?.isLargePropertyType === true;
  }

  protected async writeLargeProperties(edits: readonly Property[], recordId?: string, signal?: AbortSignal) {
    for (const { name, value } of edits.filter((edit) => this.isLarge(edit))) {
      // From now on the server may have the user's own there.
      const former = value instanceof LargeProperty ? formerValues.get(value) : undefined;
      if (former) contents.delete(former);
      for (const chunk of toWriteChunks(value, this.propDefAtName(name)?.contentType)) {
        if (signal?.aborted) return;
        await this.api.writeProperty(...this.address, name, { ...chunk, recordId });
      }
    }
  }

  private get formatter() {
    return (this.#formatter ??= new PropertyFormatter(this.facade));
  }

  private get facade() {
    if (!this.#facade) throw new Error(`Dialog ${this.id} has not been initialized`);
    return this.#facade;
  }

  private get hasData() {
    return hasData(this.view);
  }

  protected get root(): Dialog {
    return this.#parent?.root ?? this;
  }

  /** A redirection back to the form has it opened again. */
  private isWayBack(answer: unknown) {
    return hasMembers(answer) && answer.dialogId === this.root.id;
  }

  /** The server's call concerns the data of the whole form. A form that gets it is itself due to be opened again. */
  private noteCallForReload() {
    this.root.setRefreshNeeded(true);
    if (!this.hasData) this.#reads.requested++;
  }

  protected markDestroyed() {
    this.dialogMode = 'DESTROYED';
    this.loseEdits();
    for (const child of this.children ?? []) child.markDestroyed();
  }
}
