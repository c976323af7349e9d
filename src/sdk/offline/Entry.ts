import { haveSameContent } from '@/sdk/models/haveSameContent';
import { Property } from '@/sdk/models/records/Property';
import { toDateText } from '@/sdk/models/values/dateTexts';
import { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { WriteLargePropertyParametersVisitor } from '@/sdk/visitors';
import type * as wire from '@/sdk/wire';
import { recordIdsIn } from './answers';
import type { Briefcase } from './Briefcase';
import { isToBeTold } from './changedOnline';
import { dialogsWithin, isPassword, isPicked, isWritable, namesShownIn, viewOf } from './dialogsWithin';
import {
  contentOfEdit,
  EDIT_ACTION_ID,
  endRankOf,
  enteredAt,
  errorOf,
  HAS_CLOSED,
  hasText,
  indexOf,
  isAddition,
  isDated,
  isEditOfRow,
  isHeldBack,
  isInQuestion,
  isOfKnown,
  isOvertaken,
  isPlainValue,
  isWithin,
  MAY_BE_END,
  mayBeOne,
  merge,
  namesIn,
  ownerOf,
  pictureKeyOf,
  pointKeyOf,
  queuedAtOf,
  type QueuedEditRecord,
  recordToQueue,
  recordToSend,
  replace,
  wasRefused,
  withError,
  withoutValues,
  withValuesOf,
} from './queuedEdits';
import { withEnd, withNewEdit } from './removedEdits';
import { wouldUndo } from './sameRecord';
import { readPieceOf, readPropertyCommit, writePropertyCommit } from './store/edits';
import { textBeneath, textsBeneath, withCorrections } from './textsBefore';

/** What the user has saved in a dialog of an offline form, and what that has shown him. */
interface Saved {
  entered: wire.DataRecord;
  shown: wire.DataRecord;
  /** The record as the download has it. */
  stored: wire.DataRecord;
  /** What the drop-downs of the coded values offer that were entered. */
  choices: Map<string, readonly unknown[]>;
  form: Partial<wire.Dialog>;
  dialog?: wire.Dialog;
}

type Uploads = Awaited<ReturnType<typeof uploadsOf>>;

/** What one "Save" adds to the queue, or corrects there. */
export class Entry {
  /** What was saved in the same dialog before, and waits. */
  private readonly former?: QueuedEditRecord;
  /** What this one corrects. */
  private readonly earlier?: QueuedEditRecord;
  /** The form was opened from the queue, to correct what waits there. */
  private readonly isOpenedAgain: boolean;
  private readonly waiting: readonly QueuedEditRecord[];
  private uploads: Uploads = { propertyTimestamp: '', largeProperties: [], newNames: [] };

  constructor(
    private readonly briefcase: Briefcase,
    private readonly request: DialogRequest,
    private readonly saved: Saved,
  ) {
    const { edits, isOpenedAgain = false } = this.action;
    this.isOpenedAgain = isOpenedAgain;
    this.waiting = briefcase.state.editedRecords.records;
    this.former = edits.get(this.persistentId) ?? this.refusedPoint;
    this.earlier = this.isNext ? undefined : this.former;
  }

  async queue() {
    const { briefcase, request, action } = this;
    this.uploads = await uploadsOf(briefcase, request.dialogId(), this.earlier);
    const queuedAt = briefcase.newTimestamp();
    const formKey = [...action.edits.values()].find((edit) => edit.formKey)?.formKey ?? queuedAt;
    const picturesBefore = await this.readPicturesBefore();
    const { leftAsShown } = this;
    const edit = { ...this.contentAt(queuedAt), ...this.place, ...this.known, picturesBefore, leftAsShown, formKey };
    const queue = await briefcase.changeQueue((edits) => {
      const { openForm, takenParts, formRecordId } = edits.find((one) => one.formKey === formKey) ?? {};
      // Whoever saves an edit that may have arrived wants it sent again.
      return this.putInto(edits, withError({ ...edit, openForm, takenParts, ...(openForm && { formRecordId }) }, ''));
    });
    action.edits.set(
      this.persistentId,
      queue.find((one) => queuedAtOf(one) === queuedAt)!,
    );
  }

  /** Its sheet shows what was refused there. So whoever corrects that in the sheet corrects the entry, as if he had opened it. */
  private get refusedPoint() {
    const { form, stored, dialog } = this.saved;
    const { id } = stored;
    const way = this.briefcase.breadCrumbs.pathTo(stored.rootDialogId);
    // An older one would keep its place ahead of what was entered elsewhere since.
    const last = this.waiting.findLast((one) => recordToSend(one).id === id && mayBeOne(id, one.breadCrumb, way));
    const { persistentId } = this;
    const place = { persistentId, recordId: dialog?.recordId, formRecordId: form.recordId, breadCrumb: way };
    const isOfPoint = last?.isPoint && isOfKnown(last) && pointKeyOf(id, last) === pointKeyOf(id, place);
    // Where the sheet comes with today, the next day's reading is another one.
    const isOfDay = !last?.ofNow?.length || toDateText(new Date(queuedAtOf(last))) === toDateText(new Date());
    // Of what was changed online, too, the user has yet to decide.
    return isOfPoint && isOfDay && last.isRefused && wasRefused(last) && !last.sentTo ? last : undefined;
  }

  private get action() {
    return this.briefcase.editActionIn(this.saved.stored.rootDialogId ?? '');
  }

  private get persistentId() {
    return this.saved.stored.persistentId ?? '';
  }

  /**
   * As online, a state that is set last in a sheet goes behind its points: it may close the record. But a cause that is
   * corrected keeps its place, and so does what is opened again from the queue: both would come too late behind the end.
   * Unless the end itself is set there.
   */
  private get isNext() {
    const { former } = this;
    return (
      former !== undefined &&
      (!this.isOpenedAgain || this.isEndSetAgain) &&
      // Each write of any other form may create something.
      (isEditOfRow(former) || former.recordId !== undefined) &&
      !isAddition(former) &&
      this.hasNextState &&
      this.since.length > 0 &&
      !this.isPoint
    );
  }

  /** Whoever sets a job to "Done" in what waits has done all that he has entered since, such as a report. */
  private get isEndSetAgain() {
    const { former, since } = this;
    return (
      former !== undefined &&
      isEditOfRow(former) &&
      this.lateStates.length > 0 &&
      [former, ...since].every((one) => errorOf(one) === '') &&
      since.some((one) => !one.isPoint && endRankOf(one) > 0) &&
      // Another state that was set since is the end, or a "Finish" or signature: this may be a cause that these need.
      since.every((one) => endRankOf(one) < 3)
    );
  }

  /** A report may need an early one, such as "Begun". What tells them apart is their order in the drop-down. */
  private get lateStates() {
    const { entered, stored, choices } = this.saved;
    const isLate = (one: wire.Property) => {
      const offered = choices.get(one.name) ?? [];
      const before = [stored.properties, this.savedBefore].map((known) => valueIn(known, one)).filter(Boolean);
      const steps = [...before, one.value].map((value) =>
        offered.findIndex((choice) => haveSameContent(choice, value)),
      );
      // Some set a job to "Begun" each morning.
      const isInOrder = steps.every((step, index) => step >= (steps[index - 1] ?? 0)) && steps.at(-1)! > steps.at(-2)!;
      return isInOrder && steps.at(-1)! >= offered.length / 2;
    };
    return entered.properties.filter(isLate).map(({ name }) => name);
  }

  /** With nothing behind it that may be the end, it may be that itself, and close out what was entered meanwhile. */
  private get isNewEnd() {
    const { earlier, since } = this;
    return (
      this.isOpenedAgain &&
      earlier !== undefined &&
      isOfKnown(earlier) &&
      !this.isPoint &&
      this.hasNextState &&
      [earlier, ...since].every((one) => errorOf(one) === '') &&
      since.every((one) => (one.isPoint || endRankOf(one) === 0) && !wouldUndo(earlier, one))
    );
  }

  /** The user was asked which edit goes last, and has opened this one. */
  private get isLast() {
    const { earlier } = this;
    // Whoever only corrects what has been refused, as any number or text may have been, has not said that this goes last.
    const isReasonTold = earlier !== undefined && errorOf(earlier) !== MAY_BE_END;
    const isPlainlyEntered = this.uploads.newNames.length === 0 && this.saved.entered.properties.every(isPlainValue);
    const isCorrected = this.names.length > 0 && (isReasonTold || isPlainlyEntered);
    return earlier?.endKey !== undefined && isInQuestion(earlier) && !isCorrected;
  }

  /** What was entered in the same record or sheet since. */
  private get since() {
    const { former, waiting } = this;
    return former ? waiting.slice(indexOf(waiting, former) + 1).filter((one) => isWithin(former, one)) : [];
  }

  private get hasNextState() {
    const { entered, stored } = this.saved;
    return entered.properties.some((one) => {
      const before = valueIn(stored.properties, one);
      const isNew = ![before, valueIn(this.savedBefore, one)].some((known) => haveSameContent(known, one.value));
      return !isPlainValue(one) && isNew && (before || one.value === true);
    });
  }

  /** The points of a sheet have the same fields, and none of them closes it. */
  private get isPoint() {
    const { form, dialog } = this.saved;
    return dialogsWithin(form).some((one) => one !== dialog && haveSameContent(openFieldsIn(one), this.openNames));
  }

  private get isSigned() {
    return this.definitions.some(
      ({ semanticType, propertyName }) =>
        semanticType === 'USER_SIGNATURE' && this.largeProperties.includes(propertyName),
    );
  }

  private get definitions() {
    return this.saved.dialog?.recordDef?.propertyDefs ?? [];
  }

  private get passwords() {
    return this.definitions.filter(isPassword).map(({ propertyName }) => propertyName);
  }

  private get openNames() {
    return openFieldsIn(this.saved.dialog);
  }

  /** All that was entered now: pictures and files, too. */
  private get names() {
    return [...this.saved.entered.properties.map(({ name }) => name), ...this.uploads.newNames];
  }

  private get plainNames() {
    return this.saved.entered.properties.filter(isPlainValue).map(({ name }) => name);
  }

  /** Those that go into the entry before. Not a number that a report has replaced since: it was entered with the end. */
  private get mendedNames() {
    const { plainNames, since, textsBefore, saved } = this;
    const ofRecord = since.filter((one) => recordToSend(one).id === saved.stored.id).flatMap(namesIn);
    return plainNames.filter((one) => !ofRecord.includes(one) || textsBefore.some(({ name }) => name === one));
  }

  private get olderNames() {
    return this.earlier ? namesIn(this.earlier).filter((name) => !this.names.includes(name)) : [];
  }

  private get foundNames() {
    return [...(this.earlier?.foundNames ?? []), ...this.names.filter((name) => !this.openNames.includes(name))];
  }

  private get suggested() {
    return this.briefcase.shownDefaults.get(this.request.dialogId());
  }

  private get savedBefore() {
    return this.former ? recordToSend(this.former).properties : [];
  }

  /** With what the edit has held before. */
  private get values() {
    const { earlier, savedBefore } = this;
    const { entered } = this.saved;
    // The server may fill these in anew for each write. So what was saved in their place goes with the next edit, too.
    const { defaults = [], ofNow = [] } = this.suggested ?? {};
    const instead = savedBefore.filter((saved) => [...defaults, ...ofNow].some(({ name }) => name === saved.name));
    const shown = merge({ ...entered, properties: defaults }, { ...entered, properties: instead });
    const base = earlier ? recordToSend(earlier) : shown;
    return merge({ ...base, properties: base.properties.filter(({ name }) => this.isKept(name)) }, entered);
  }

  private get largeProperties() {
    return this.uploads.largeProperties.filter((name) => this.isKept(name));
  }

  /**
   * The form of a new download may lack a field or have it closed, and the server would refuse all for its value. But whoever
   * has corrected something else has yet to hear of the closed one.
   */
  private isKept(name: string) {
    const { earlier, openNames, foundNames, names, definitions } = this;
    const isUntold = !earlier || errorOf(earlier) !== HAS_CLOSED;
    const isLeft = (one: string) =>
      openNames.includes(one) ||
      foundNames.includes(one) ||
      (isUntold && names.length > 0 && definitions.some(({ propertyName }) => propertyName === one));
    const isParted = earlier?.foundNames && earlier.isRefused && [...namesIn(earlier), ...names].some(isLeft);
    return !isParted || isLeft(name);
  }

  private get states() {
    const isState = (one: wire.Property) => !isPlainValue(one) && valueIn(this.saved.stored.properties, one);
    return this.values.properties.filter(isState).map(({ name }) => name);
  }

  private contentAt(queuedAt: number) {
    const { request, uploads, largeProperties } = this;
    const record = recordToQueue(this.values, queuedAt);
    const write = DialogRequest.createFromPutRequest(request.baseUrl(), request.resourcePath(), record);
    return { ...contentOfEdit(write, record), propertyTimestamp: uploads.propertyTimestamp, largeProperties };
  }

  private get way() {
    return this.earlier?.breadCrumb ?? this.briefcase.breadCrumbs.pathTo(this.saved.stored.rootDialogId ?? '');
  }

  private get isMended() {
    const { earlier } = this;
    // The server's reason may stand before the question which edit goes last.
    return earlier && (earlier.isMended || earlier.isRefused || wasRefused(earlier));
  }

  /** Those that were set in what the server had refused. */
  private get lateStatesOfMended() {
    const { earlier, isMended, lateStates, names } = this;
    if (!earlier || !isMended || !isEditOfRow(earlier)) return undefined;
    return [...(earlier.lateStates ?? []).filter((name) => !names.includes(name)), ...lateStates];
  }

  private get place() {
    const { earlier, persistentId, isSigned } = this;
    const { form, dialog, stored } = this.saved;
    // A new record may have an id of its own each time, which its form has, too.
    const isNew = dialog?.recordId === 'null' || dialog?.dialogMode === 'CREATE';
    const isOwn = (id: string) => form.dialogMode === 'CREATE' || (isNew && id === stored.id);
    return {
      breadCrumb: this.way,
      persistentId,
      recordId: dialog?.recordId,
      formRecordId: recordIdsIn([form.recordId]).find((id) => !isOwn(id)),
      // A part with a view of its own may close the sheet, even if its fields are those of the points, or none.
      isPoint: this.isPoint && viewOf(persistentId) !== persistentId && !isSigned,
      isSigned,
      states: this.states,
      enteredAt: this.timesBefore,
      isReleased: earlier && (earlier.isReleased || isHeldBack(earlier)),
      isMended: this.isMended,
      lateStates: this.lateStatesOfMended,
      removedBefore: earlier?.removedBefore,
      mayBeThere: earlier?.mayBeThere,
      endKey: earlier?.endKey,
      laterValues: earlier?.laterValues?.filter(({ name }) => this.olderNames.includes(name)),
      goneAhead: earlier?.goneAhead,
    };
  }

  /** What was entered before, and not now, is as old as it was: another edit of the row may have changed it since. */
  private get timesBefore() {
    const { former, earlier, names, values, states, isLast, waiting, savedBefore } = this;
    // Whoever has said that this goes last has set its state anew, over one that was entered since. But what has filled an
    // empty field, such as a cause, may have been corrected there.
    const isSetAnew = (name: string) =>
      isLast && values.properties.some((one) => one.name === name && (one.value === true || states.includes(name)));
    const older = former ? namesIn(former).filter((name) => !names.includes(name) && !isSetAnew(name)) : [];
    const times = Object.fromEntries(older.map((name) => [name, enteredAt(former!, name)]));
    // Where the form did not show the day or time of now, that is not to undo what the user has entered. So it counts as one
    // of 1970, each at a moment of its own: by that, `putInto` knows what another edit has taken over.
    for (const { name } of (former ?? this.suggested)?.ofNow ?? [])
      if (!values.properties.some((one) => one.name === name)) times[name] = this.briefcase.newTimestamp() / 1000;
    // A state that the refused has lacked, such as "Begun", comes before the next one, which waits behind it. But whoever
    // corrects something there has been refused for that, and means the state that he sets with it.
    const isKeptWhole = earlier && this.olderNames.length === namesIn(earlier).length;
    const behind = isKeptWhole && wasRefused(earlier) ? waiting.slice(indexOf(waiting, earlier) + 1) : [];
    const ofRow = behind.filter((one) => this.isOfRow(one));
    for (const name of states) {
      const isAdded = names.includes(name) && !savedBefore.some((one) => one.name === name);
      const next = isAdded && ofRow.find((one) => namesIn(one).includes(name));
      if (next) times[name] = enteredAt(next, name) - 1;
    }
    return { ...times, ...this.timesOfMended };
  }

  /**
   * A refused number, day or time that is corrected in its entry stays older than one that was entered in the row since. Unless
   * the entry has shown the newer one, or the user sets "Done" with it, say, and so means all that he has entered.
   */
  private get timesOfMended() {
    const { earlier, isOpenedAgain, isMended, hasNextState, plainNames, savedBefore, since } = this;
    if (!earlier || !isOpenedAgain || !isMended || hasNextState) return {};
    const { shown } = this.saved;
    const isPassed = (one: wire.Property) =>
      plainNames.includes(one.name) &&
      (typeof one.value !== 'string' || isDated(one)) &&
      haveSameContent(valueIn(shown.properties, one), one.value);
    return Object.fromEntries(
      savedBefore.filter(isPassed).flatMap(({ name }) => {
        const times = since
          .filter((one) => this.isOfRow(one) && namesIn(one).includes(name))
          .map((one) => enteredAt(one, name))
          .filter((time) => time > enteredAt(earlier, name));
        return times.length > 0 ? [[name, Math.min(...times) - 1]] : [];
      }),
    );
  }

  private isOfRow(edit: QueuedEditRecord) {
    return isEditOfRow(edit) && recordToSend(edit).id === this.saved.stored.id;
  }

  /** What "Sync" needs to tell the user's own values from those of others. */
  private get known() {
    const { passwords, foundNames, savedOnline, emptyPictures, textsBefore, valuesBefore } = this;
    // Of a new record, the next "Sync" tells what differs from what the user has left there now.
    const replaced = this.leftAsShown ? undefined : this.earlier?.replaced;
    // What the user has entered there before is none of them.
    const { ofNow } = this.former ?? this.suggested ?? {};
    const dates = ofNow?.filter(({ name }) => !this.names.includes(name));
    return { passwords, foundNames, savedOnline, emptyPictures, textsBefore, valuesBefore, replaced, ofNow: dates };
  }

  private get leftAsShown() {
    const { openNames, values } = this;
    const { form, dialog, shown, stored } = this.saved;
    if (!dialog || ![dialog.recordId ?? form.recordId, stored.id].includes('null')) return undefined;
    const { ofNow = [] } = this.former ?? this.suggested ?? {};
    const sent = [...values.properties, ...ofNow].map(({ name }) => name);
    const inView = namesShownIn(dialog.view);
    // The end of a shift that follows from its begin or its hours gets worked out once these are written.
    const mayFollow = this.definitions.some((one) => one.canCauseSideEffects && sent.includes(one.propertyName));
    const isTime = (name: string) =>
      !mayFollow &&
      inView.has(name) &&
      this.definitions.some((one) => one.propertyName === name && /time/.test(one.format ?? ''));
    const isSuggested = (name: string) => isPicked(dialog.view, name) || isTime(name);
    const isLeft = ({ name }: wire.Property) => isSuggested(name) && openNames.includes(name) && !sent.includes(name);
    return shown.properties.filter(isLeft);
  }

  /** Only whoever has read that something was changed online, too, wants the older values sent all the same. */
  private get isDecided() {
    return this.earlier !== undefined && isOvertaken(this.earlier);
  }

  private get savedOnline() {
    const { earlier, isDecided } = this;
    const { savedSinceDownload } = this.briefcase.state;
    const undecided = earlier?.savedOnline?.slice(isDecided ? earlier.askedCount : 0) ?? [];
    // The form lacks a picture that was taken online since the download, and that this one would replace.
    const isUnseen = (name: string) =>
      savedSinceDownload?.includes(pictureKeyOf(this.saved.stored.id, name)) &&
      (!isDecided || undecided.some((one) => one.name === name));
    const pictures = this.uploads.newNames.filter(isUnseen).map((name) => new Property(name, null).toJSON());
    return [...undecided.filter(({ name }) => this.olderNames.includes(name)), ...pictures];
  }

  private get emptyPictures() {
    const { earlier } = this;
    if (this.isDecided) return [];
    // A picture that was tried before may have arrived, too.
    const isEmpty = (name: string) =>
      !this.saved.stored.properties.some((one) => one.name === name && one.value) &&
      !earlier?.largeProperties?.includes(name) &&
      this.sentSince(name).length === 0;
    return [...(earlier?.emptyPictures ?? []), ...this.uploads.newNames.filter(isEmpty)];
  }

  /** Of a picture that the user has sent himself since the download, the server may have made another one. */
  private async readPicturesBefore() {
    if (this.isDecided) return {};
    const { briefcase, request, earlier } = this;
    const pieces = { ...earlier?.picturesBefore };
    for (const name of this.uploads.newNames) {
      if (earlier?.largeProperties?.includes(name)) continue;
      const [sent] = this.sentSince(name);
      if (sent === undefined) pieces[name] = await readPieceOf(...briefcase.owner, request.dialogId(), name);
      else if (typeof sent === 'string') pieces[name] = sent;
    }
    return pieces;
  }

  /** What the server has taken of the user, and the download lacks. */
  private sentSince(name: string) {
    const { sentSinceDownload = [] } = this.briefcase.state;
    const { id } = this.saved.stored;
    const key = pictureKeyOf(ownerOf(this.way, id) + id, name);
    const isOfRow = this.way.at(-1)?.breadcrumb.actionId === EDIT_ACTION_ID;
    const isSeen = ({ shownIn }: { shownIn?: string }) =>
      !isOfRow || [undefined, this.request.dialogId()].includes(shownIn);
    return sentSinceDownload.filter((one) => one.name === key && isSeen(one)).map(({ value }) => value);
  }

  /** Those that were gone on with. */
  private get shownTexts() {
    const { shown, stored, entered, dialog } = this.saved;
    return shown.properties
      .filter(({ name }) => this.names.includes(name))
      .flatMap((one) => textBeneath(one, stored, entered, dialog) ?? []);
  }

  private get waitingTexts() {
    const { waiting, saved } = this;
    const isWaiting = (text: wire.Property) =>
      waiting.some((one) => recordToSend(one).id === saved.stored.id && hasText(one, text));
    return this.shownTexts.filter(isWaiting);
  }

  private get textsBefore() {
    const { earlier, names, shownTexts, waiting } = this;
    // A line that is written anew now goes as it is, whatever stood there when it was first saved.
    const isAnew = ({ name }: wire.Property) => names.includes(name) && !shownTexts.some((text) => text.name === name);
    const known = earlier?.textsBefore?.filter((text) => !isAnew(text));
    return textsBeneath(shownTexts, this.saved.stored, waiting, earlier && { ...earlier, textsBefore: known });
  }

  private get valuesBefore() {
    const { earlier, textsBefore } = this;
    const { entered, stored, shown, dialog } = this.saved;
    const isTold = (one: wire.Property) => isToBeTold(one, dialog);
    const known = entered.properties.filter(isTold).flatMap((one) => {
      // `textsBefore` has what a text was written on. A server may leave out what is empty.
      const isText = textsBefore.some(({ name }) => name === one.name);
      const seen = isText ? [] : [stored, shown].map(({ properties }) => valueIn(properties, one) ?? null);
      return [...seen, ...this.sentSince(one.name)].map((value) => ({ ...one, value }));
    });
    return [...(earlier?.valuesBefore ?? []), ...(earlier?.savedOnline?.filter(isTold) ?? []), ...known];
  }

  private putInto(edits: readonly QueuedEditRecord[], edit: QueuedEditRecord) {
    const { former, earlier, names } = this;
    if (!earlier) {
      // Twice in the queue, a text that is corrected in one of them would come back from the other.
      const isMended = this.isOpenedAgain && former !== undefined && indexOf(edits, former) >= 0;
      const next = isMended ? withoutValues(edit, this.mendedNames) : edit;
      return withNewEdit(former ? this.withMended(edits, edit, former) : edits, next);
    }
    if (indexOf(edits, earlier) < 0) return withNewEdit(edits, edit);
    // What a later edit has taken over from this one would undo the correction.
    const isTakenOver = (one: QueuedEditRecord) => (name: string) => enteredAt(one, name) === enteredAt(earlier, name);
    const others = edits.map((one, index) =>
      index > indexOf(edits, earlier)
        ? withCorrections(withoutValues(one, names.filter(isTakenOver(one))), earlier, edit, this.waitingTexts)
        : one,
    );
    return this.isLast || this.isNewEnd ? withEnd(others, earlier, edit) : replace(others, earlier, edit);
  }

  /**
   * A number or text that is corrected with the next state must not be refused for what stood there before, nor behind
   * what may have closed the record meanwhile.
   */
  private withMended(edits: readonly QueuedEditRecord[], edit: QueuedEditRecord, former: QueuedEditRecord) {
    const { plainNames, isOpenedAgain } = this;
    const corrected = isOpenedAgain ? this.mendedNames : namesIn(former).filter((name) => plainNames.includes(name));
    const others = namesIn(edit).filter((name) => !corrected.includes(name));
    const mended = (one: QueuedEditRecord) => withValuesOf(withoutValues(one, corrected), withoutValues(edit, others));
    return edits.map((one) => (corrected.length > 0 && queuedAtOf(one) === queuedAtOf(former) ? mended(one) : one));
  }
}

/** The chunks that go with a "Save". They stand under one time stamp, so new ones take the earlier pictures along. */
async function uploadsOf({ uploads, state, owner }: Briefcase, dialogId: string, earlier?: QueuedEditRecord) {
  const { propertyTimestamp: earlierTimestamp = '', largeProperties: earlierNames = [] } = earlier ?? {};
  const upload = uploads.get(dialogId);
  if (!upload) return { propertyTimestamp: earlierTimestamp, largeProperties: earlierNames, newNames: [] };
  const { propertyTimestamp } = upload;
  const ofDialog = state.offlineContentProperties.filter(({ dialogID }) => dialogID === dialogId);
  const newNames = ofDialog.map(({ propertyName }) => propertyName);
  const keptNames = earlierNames.filter((name) => !newNames.includes(name));
  for (const name of keptNames) {
    for (const chunk of (await readPropertyCommit(...owner, dialogId, name, earlierTimestamp)) ?? []) {
      const visitor = new WriteLargePropertyParametersVisitor(chunk);
      await writePropertyCommit(...owner, dialogId, name, visitor, propertyTimestamp);
    }
  }
  return { propertyTimestamp, largeProperties: [...keptNames, ...newNames], newNames };
}

const openFieldsIn = (part?: wire.Dialog) =>
  (part?.recordDef?.propertyDefs ?? []).filter(isWritable).map(({ propertyName }) => propertyName);

const valueIn = (properties: readonly wire.Property[], { name }: wire.Property) =>
  properties.find((one) => one.name === name)?.value;
