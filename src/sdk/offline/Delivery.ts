import { Log } from '@/sdk/logging/Log';
import { haveSameContent } from '@/sdk/models/haveSameContent';
import { tagOf } from '@/sdk/models/tagOf';
import { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { isRecordModel, isSessionModel } from '@/sdk/proxy/proxyTools';
import { TypeNames } from '@/sdk/TypeNames';
import { messageOf } from '@/sdk/values';
import { type ClientResponse, ForeignResponse, isTrouble } from '@/sdk/values/ClientResponse';
import type * as wire from '@/sdk/wire';
import { isDialogRedirection } from './answers';
import type { Briefcase } from './Briefcase';
import {
  closedIn,
  closedSince,
  keptAhead,
  notePicture,
  noteUnshown,
  overtakenIn,
  replacedBy,
  suggestedSince,
  withGoneAhead,
  withKnownValues,
  withLaterValues,
  withNewerValues,
  withOwnPictures,
  workedOutIn,
} from './changedOnline';
import { clocksOfServer, isOwnValue, withDatesOfThen } from './defaultsOfNow';
import { isOfOther } from './dialogsWithin';
import { REPLACED_PREFIX } from './ids';
import {
  dialogOfEdit,
  enteredAt,
  errorOf,
  formIdOf,
  HAS_CLOSED,
  indexOf,
  isEditOfRow,
  isOfKnown,
  isOfSameForm,
  isOfSameRecord,
  isPlainValue,
  namesIn,
  newestWith,
  notesOf,
  OVERTAKEN,
  PARTLY_OVERTAKEN,
  pictureKeyOf,
  queuedAtOf,
  type QueuedEditRecord,
  recordIdOf,
  recordToSend,
  replace,
  withError,
  withoutValues,
} from './queuedEdits';
import { editsOfLikeRecord, editsOfSameRow, isOfRowBeneath, outdatedBy, storedEditorOf } from './sameRecord';
import { invalidSession, isSessionOver, Refusal, ServerSession } from './ServerSession';
import { PIECE_END, pieceOf, readEnteredRecord, readPropertyCommit, writeRecordEdit } from './store/edits';
import { noteEndedForm, noteOpenedForm, replayContext } from './store/walks';
import {
  joinedTextsIn,
  type StoredText,
  storedTextsIn,
  textKeyOf,
  textsBeforeOf,
  withAskedTexts,
  withoutTextsBefore,
  withSentTexts,
  withStoredTexts,
  withTexts,
} from './textsBefore';

const MAY_HAVE_ARRIVED =
  'This may have arrived. Synchronize again. If this message stays, log in anew and look: remove it if it is there, or else open and save it to send it again.';
export const WAITS_FOR_ANOTHER = 'This waits for an earlier change that has not been taken yet.';
const MAY_BE_THERE = 'An earlier try may have arrived. Look at it online, and remove this if it is there.';
export const WAITS_FOR_PART =
  'This waits for another part of it, which may have arrived. Once you remove that part, this is sent on its own.';
const ASKS_FIRST = 'The server asks something before it takes this. Enter it again online, and remove it here.';
export const FORM_HAS_ENDED =
  'Other parts of this were sent before your session ended. Add it to them online and remove it here, or synchronize again to send it on its own.';
const SHOWS_OTHER = 'This form shows another record by now. Enter this online at the right one, and remove it here.';
export const WAS_CLOSED = 'The field of this has been closed since. Look at the record online, and remove this here.';
const NOT_WRITABLE = 'The server no longer opens this form for writing.';

type Target = NonNullable<QueuedEditRecord['sentTo']>;

interface Unopened {
  message?: string;
  isTroubled?: boolean;
}

/** The way of one edit to the server. */
export class Delivery {
  /** The server has taken what was to go, if anything was. */
  isTaken = false;
  /** The user has yet to decide on the rest, and may need the record for that. */
  isAsked = false;
  /** The names of the pictures that an existing record has got of it. */
  sentPictures: readonly string[] = [];
  /** Nobody has refused it: the server was in trouble, or something on the way to it. */
  isTroubled = false;
  /** Once the rest has gone: if that is refused, the user reads why, and the next "Sync" asks. */
  private askLater?: () => Promise<unknown>;
  /**
   * Some of the edit is not to go now. But a server may take a status only with its reason, which a later edit has corrected, or
   * hours only with their unit. So all may go once.
   */
  private lacksSome: boolean;
  /** The names of what is to go, and has no open field in the server's form. */
  private closed: string[] = [];
  /** What the user has entered later, and has sent before. */
  private ahead: readonly wire.Property[] = [];
  /** The edit's place in the form that was read last. */
  private dialog: Partial<wire.Dialog> = {};
  /** Without what others have written in its texts. */
  private readonly entered: QueuedEditRecord;

  constructor(
    private readonly briefcase: Briefcase,
    private readonly request: DialogRequest,
    private edit: QueuedEditRecord,
    /** The edit with those of its values that are to go now. */
    private sent: QueuedEditRecord,
    /** Its other values have a turn of their own. */
    private readonly isAhead: boolean,
    /** What may close the record, or be closed out of it, and goes along, until it turns out to need a turn of its own. */
    public end?: QueuedEditRecord,
  ) {
    this.entered = sent;
    this.lacksSome = !isAhead && namesIn(sent).length < namesIn(edit).length;
  }

  async run() {
    const { sentTo } = this.edit;
    this.briefcase.tell(`Synchronizing perform action(s) on ${recordToSend(this.edit).id}.`);
    if (!sentTo) return this.sendToForm();
    const fate = await this.fateOfWriteTo(sentTo);
    if (fate === 'taken') await this.finish(sentTo);
    else if (fate === 'not taken') await this.sendTo(sentTo);
    // After a proxy's answer the next "Sync" may still find out.
    else if (isSessionOver(await this.serverOf(sentTo.sessionId).get()))
      await this.keep(errorOf(this.edit), { ...sentTo, isUntold: true });
  }

  private async sendToForm() {
    const openTarget = await this.findInOpenForm();
    if (openTarget === 'ended') return this.keep(FORM_HAS_ENDED);
    const target = openTarget ?? (await this.openForm());
    return 'dialogId' in target ? this.sendTo(target) : this.keepUnopened(target);
  }

  private async openForm(otherId?: string): Promise<Target | Unopened> {
    const { breadCrumb, persistentId } = this.edit;
    const sessionId = this.request.sessionId();
    const openedAt = Date.now();
    const formId = await replayContext(...this.briefcase.remoteOf(this.request), breadCrumb, '');
    if (typeof formId !== 'string') return formId ?? {};
    // Around a new record this may be a draft's id. The records of the other parts tell.
    const formRecordId = recordIdOf(this.edit) === 'null' ? this.edit.formRecordId : formIdOf(this.edit);
    const answer = await this.serverOf(sessionId).getDialog(formId, [persistentId], formRecordId);
    if (isSessionOver(answer)) throw invalidSession();
    if (answer.statusCode !== 200) return asUnopened(answer);
    const dialog = this.targetIn(answer);
    const form = answer.value as wire.Dialog;
    const { recordId } = form;
    if (otherId && otherId === recordId) return { message: SHOWS_OTHER };
    if (!dialog && isOfOther(form, formIdOf(this.edit, form))) {
      // It may be the id of a new record, which has another one in each form.
      const { edit } = this;
      this.edit = { ...edit, formRecordId: undefined };
      const again = await this.openForm(recordId);
      if (!('dialogId' in again)) this.edit = edit;
      return again;
    }
    // A dialog in read mode would afterwards pass for one that has taken the edit.
    if (!dialog || dialog.viewMode === 'READ') return { message: NOT_WRITABLE };
    return { sessionId, dialogId: dialog.id, formId, openedAt, recordId };
  }

  /**
   * Where the record shows as it is now. A server may keep a draft of each open form, so one of an earlier "Sync" may lack what
   * others have written in a text since, and what the user has saved online. It has to do if the server opens no other, as
   * for a job that is finished by now.
   */
  private async openNewest(target: Target) {
    const isOld = (target.openedAt ?? 0) < this.briefcase.syncedAt;
    if (!isOld || (textsBeforeOf(this.sent).length === 0 && !this.sent.savedOnline?.length)) return target;
    const opened = await this.openForm();
    return 'dialogId' in opened || opened.isTroubled ? opened : target;
  }

  /** The edit's place in the form that has taken another part of it, unless that write has ended the form. */
  private async findInOpenForm(): Promise<Target | Unopened | 'ended' | undefined> {
    const { openForm, recordId = 'null', takenParts = [] } = this.edit;
    // One that has refused a picture still holds it, and would store it over the one that was saved online since.
    if (!openForm || (isEditOfRow(this.edit) && this.edit.savedOnline?.length)) return undefined;
    // Another form would make a second record of what the user has entered as one.
    const isPartOfNew = recordId === 'null' && !isEditOfRow(this.edit) && takenParts.length > 0;
    const answer = await this.readDialog(openForm.sessionId, openForm.formId, [this.edit.persistentId]);
    if (!answer) {
      // This session has answered before, and the form may well be there.
      if (openForm.sessionId === this.request.sessionId()) throw unexpected(openForm.formId, { statusCode: 404 });
      return isPartOfNew ? 'ended' : undefined;
    }
    if (isTrouble(answer)) throw unexpected(openForm.formId, answer);
    if (isSessionOver(answer) && isPartOfNew) return 'ended';
    // Only 404 tells that the form has ended.
    if (isPartOfNew && ![200, 404].includes(answer.statusCode)) return asUnopened(answer);
    if (answer.statusCode !== 200) return undefined;
    const dialog = this.targetIn(answer, true);
    const isOpen = dialog?.viewMode === 'WRITE' && dialog.dialogMode !== 'DESTROYED';
    const form = answer.value as wire.Dialog;
    return isOpen ? { recordId: form.recordId, ...openForm, dialogId: dialog.id } : undefined;
  }

  private targetIn({ value }: ClientResponse, isOpen?: boolean) {
    const form = value as wire.Dialog;
    const { id } = recordToSend(this.edit);
    // Where only the form names its record, that is an existing one if it has the same id again: each new one has another.
    if (!this.edit.recordId && id !== 'null' && form.recordId === id) {
      this.edit = { ...this.edit, recordId: id };
      this.sent = { ...this.sent, recordId: id };
    }
    const dialog = dialogOfEdit(form, this.edit, isOpen);
    this.dialog = dialog ?? {};
    this.closed = closedIn(this.dialog, this.sent);
    return dialog;
  }

  private async sendTo(opened: Target) {
    const newest = await this.openNewest(opened);
    if (!('dialogId' in newest)) return this.keepUnopened(newest);
    // A server may end a record's older form for the newer one. It would pass for one that has taken the edit.
    const hasEnded = newest !== opened && (await this.fateOfWriteTo(opened)) === 'taken';
    const target = hasEnded ? newest : opened;
    const known = await this.readRecordAt(newest);
    // A proxy's refusal would pass for a record without values.
    if (known && known.statusCode >= 400) return this.keepUnopened(asUnopened(known));
    if (known) {
      const { storedTexts = [] } = this.briefcase.state;
      const storedSince = storedTexts.filter(({ storedAt }) => storedAt > (newest.openedAt ?? 0));
      const record = withStoredTexts(known.value as Partial<wire.DataRecord> | null, this.edit, storedSince);
      if (!this.edit.sentTo) {
        const clocks = clocksOfServer(this.briefcase, newest.openedAt);
        const ofNow = await this.suggestedOf(newest, record, clocks);
        this.edit = withDatesOfThen({ ...this.edit, ofNow }, record, clocks);
        this.sent = withDatesOfThen({ ...this.sent, ofNow }, record, clocks);
      }
      this.sent = withLaterValues(this.sent, record);
      this.ahead = keptAhead(this.edit, record).filter(({ name }) => !namesIn(this.sent).includes(name));
      this.closed = closedSince(this.dialog, this.sent, record);
      // Each write of a form of its own may create something, so that goes whole or not at all.
      if (this.closed.length > 0 && !isEditOfRow(this.edit)) return this.refuse(HAS_CLOSED);
      if (await this.isOvertakenIn(record, await this.picturesReplacedAt(newest, record))) return;
      this.sent = withTexts(this.sent, joinedTextsIn(this.sent, record));
      // The form of another try may suggest something else.
      const replaced = this.edit.leftAsShown
        ? await suggestedSince(this.briefcase.owner, this.edit, record)
        : [...(this.edit.replaced ?? []), ...replacedBy(withoutValues(this.sent, this.closed), record)];
      // Without an answer, the next "Sync" may find this one's own pictures there.
      const sent = withOwnPictures(withSentTexts(this.edit, this.sent, record), this.sent);
      const noted = replaced.length > 0 || this.edit.replaced?.length ? { ...sent, replaced } : sent;
      // Each note writes the whole queue.
      if (!haveSameContent(noted, this.edit)) await this.note(noted);
    }
    const refusedChunk = await this.sendChunks(target);
    if (refusedChunk) {
      if (isSessionOver(refusedChunk)) throw invalidSession();
      this.isTroubled = isTrouble(refusedChunk);
      // The earlier write may have reached the server only now.
      const fate = this.edit.sentTo ? await this.fateOfWriteTo(target) : 'not taken';
      if (fate === 'taken') await this.finish(target);
      else if (fate === 'not taken') await this.refuse(messageOf(refusedChunk.value));
      return;
    }

    const createsSomething = !isEditOfRow(this.edit);
    const edits = createsSomething ? await this.noteTarget(target) : await this.briefcase.readQueue();
    const waiting = edits[indexOf(edits, this.edit)];
    // While its pictures were on their way, the user has removed it or saved it anew, or another tab began to send it.
    if (!waiting || (createsSomething && !isSameTarget(waiting.sentTo, target))) return;
    const server = this.serverOf(target.sessionId);
    const path = `dialogs/${target.dialogId}/record`;
    const answer = await server.put(path, recordToSend(this.sent)).catch(async (error: unknown) => {
      if (!createsSomething) await this.keepInDoubt('').catch(Log.warn);
      throw error;
    });
    const { statusCode, value } = answer;
    if (isDialogRedirection(value)) {
      noteOpenedForm(target.formId, value.dialogId);
      const fate = value.referringObject?.sourceDestroyed ? 'taken' : await this.fateOfWriteTo(target);
      // "Save anyway?" leaves the form as it is.
      if (fate === 'not taken') return this.keep(ASKS_FIRST);
      if (fate === 'unknown') return createsSomething ? undefined : this.keepInDoubt('');
    }
    const { referringObject } = (value ?? {}) as Partial<wire.Redirection>;
    if (referringObject?.sourceDestroyed) noteEndedForm(target.sessionId, target.formId);
    // A broken proxy answers 200 as well, with nothing in it.
    if ((statusCode === 200 || statusCode === 303) && tagOf(value)) return this.finish(target);
    if (isSessionOver(answer)) {
      // This write was not taken, so the note about it goes.
      if (createsSomething) await this.putBack(this.edit);
      throw invalidSession();
    }

    // A browser repeats a request whose connection broke, and the server refuses the second if it took the first.
    this.isTroubled = isTrouble(answer);
    const fate = this.isTroubled ? 'unknown' : await this.fateOfWriteTo(target);
    if (fate === 'taken') await this.finish(target);
    else if (fate === 'not taken' && this.lacksSome) {
      this.lacksSome = false;
      this.sent = this.edit;
      await this.sendTo(target);
    } else if (fate === 'not taken') await this.refuse(reasonOf(answer));
    else if (!createsSomething) await this.keepInDoubt(reasonOf(answer));
  }

  /** The record as the server has it now, where others may have changed what is to go. */
  private async readRecordAt({ sessionId, dialogId }: Target) {
    const { savedOnline = [], emptyPictures = [], picturesBefore = {} } = isOfKnown(this.edit) ? this.sent : {};
    const valuesBefore = isEditOfRow(this.sent) ? (this.sent.valuesBefore ?? []) : [];
    const pictures = [...emptyPictures, ...Object.keys(picturesBefore)];
    const { ofNow = [], leftAsShown = [], laterValues = [], goneAhead = [] } = this.edit;
    const onlyToTell = [...leftAsShown, ...goneAhead];
    const known = [
      ...savedOnline,
      ...laterValues,
      ...pictures,
      ...textsBeforeOf(this.sent),
      ...valuesBefore,
      ...ofNow,
      ...this.closed,
      ...onlyToTell,
    ];
    if (known.length === 0) return undefined;
    const answer = await this.serverOf(sessionId).get(`dialogs/${dialogId}/record`);
    if (isSessionOver(answer)) throw invalidSession();
    // What is only to be told holds nothing up.
    return answer.statusCode >= 400 && known.length === onlyToTell.length ? undefined : answer;
  }

  /** Without those for a date that is the record's own: an appointment may have been put off to this very day. */
  private async suggestedOf(target: Target, record: Partial<wire.DataRecord> | null, clocks: readonly Date[]) {
    const { edit } = this;
    const dated = withDatesOfThen(edit, record, clocks);
    const isInDoubt = ({ name }: wire.Property) => !namesIn(edit).includes(name) && namesIn(dated).includes(name);
    const ownNames: string[] = [];
    for (const one of record?.properties?.filter(isInDoubt) ?? []) {
      const isOwn = await isOwnValue(this.serverOf(target.sessionId), target.formId, edit, one).catch((error) => {
        if (error instanceof Refusal) return true;
        throw error;
      });
      if (isOwn) ownNames.push(one.name);
    }
    return edit.ofNow?.filter(({ name }) => !ownNames.includes(name));
  }

  /** The names of those that somebody has put in the place of the ones that the user has seen. */
  private async picturesReplacedAt(target: Target, record: Partial<wire.DataRecord> | null) {
    const { picturesBefore = {}, largeProperties = [] } = isOfKnown(this.edit) ? this.sent : {};
    const replaced: string[] = [];
    for (const [name, before] of Object.entries(picturesBefore)) {
      if (!before || !largeProperties.includes(name)) continue;
      if (!record?.properties?.some((one) => one.name === name && one.value)) continue;
      const piece = await this.readPieceAt(target, name, record.id);
      if (piece && piece !== before) replaced.push(name);
    }
    return replaced;
  }

  private async readPieceAt({ sessionId, dialogId }: Target, name: string, recordId?: string) {
    const answer = await this.serverOf(sessionId).post(`dialogs/${dialogId}/record/${name}`, {
      sequence: 0,
      maxBytes: PIECE_END,
      recordId,
      type: TypeNames.ReadLargePropertyParameters,
    });
    if (isSessionOver(answer)) throw invalidSession();
    return answer.statusCode === 200 ? pieceOf(answer.value as wire.LargeProperty | null) : '';
  }

  /**
   * Call it after the last edit has gone. The server may have made other pictures of the user's, and only its own form shows
   * them. By a piece of each, the next "Sync" tells whether a colleague has replaced it.
   */
  async notePictures() {
    const { id } = recordToSend(this.sent);
    const target = await this.openForm();
    if (!('dialogId' in target)) return;
    for (const name of this.sentPictures)
      notePicture(this.briefcase, this.sent, name, await this.readPieceAt(target, name, id));
  }

  /** Leaves out what was changed online since and can be put together by the user only, and says whether that was all. */
  private async isOvertakenIn(
    record: Partial<wire.DataRecord> | null,
    replacedPictures: readonly string[],
  ): Promise<boolean> {
    const found = isOfKnown(this.edit) ? [...overtakenIn(this.sent, record), ...replacedPictures] : [];
    if (found.length === 0) return false;
    const { briefcase, edit, end } = this;
    const isOfEnd = (name: string) => !namesIn(edit).includes(name);
    if (end && found.some(isOfEnd)) {
      // It has a turn of its own, in which the user is asked before it closes the record.
      this.end = undefined;
      this.sent = withoutValues(this.sent, namesIn(end).filter(isOfEnd));
      return this.isOvertakenIn(record, replacedPictures);
    }
    const others = await editsOfSameRow(briefcase.owner, edit, await briefcase.readQueue());
    // Only the last is asked about, which holds what was added to the others.
    const overtaken = found.filter((name) => this.isAhead || newestWith(name, [edit, ...others]) === edit);
    this.sent = withoutValues(
      this.sent,
      found.filter((name) => !overtaken.includes(name)),
    );
    if (overtaken.length === 0) return (this.isTaken = namesIn(this.sent).length === 0);
    // The day or time that the form has suggested belongs to what was entered there.
    const isSuggested = (name: string) => this.edit.ofNow?.some((one) => one.name === name);
    const left = namesIn(this.sent).filter((name) => !overtaken.includes(name));
    const rest = withoutValues(this.sent, left.every(isSuggested) ? namesIn(this.sent) : overtaken);
    // A state or signature that was saved with a note may close the record, and what is left may need it.
    const isLate = (name: string) => edit.lateStates?.includes(name) && !overtaken.includes(name);
    const mayClose =
      rest.isSigned || namesIn(edit).some(isLate) || recordToSend(rest).properties.some((one) => !isPlainValue(one));
    // Each write of a form of its own may create something, so that goes whole.
    const isWhole = !isEditOfRow(this.edit) && namesIn(rest).length > 0;
    // Nobody can put it together once a new download lacks the record, as one that was finished since. But where its state is
    // still to go, a text or photo would come too late behind that.
    const hasNewState = recordToSend(edit).properties.some((one) => overtaken.includes(one.name) && !isPlainValue(one));
    const isToOpen = mayClose && (!hasNewState || (await storedEditorOf(briefcase.owner, edit)) !== undefined);
    if ((isToOpen || isWhole) && !this.isAhead) {
      this.isAsked = true;
      await this.ask(PARTLY_OVERTAKEN, overtaken, record);
      return true;
    }
    this.sent = rest;
    const wasAll = namesIn(this.sent).length === 0;
    this.isTaken = wasAll && this.isAhead;
    // Whoever reads the reason may remove the edit, so nothing else must be left to send, nor a text of his own.
    this.isAsked = !this.isAhead;
    const isToPutTogether = textsBeforeOf(this.edit).some(({ name }) => overtaken.includes(name));
    const reason = isToPutTogether ? PARTLY_OVERTAKEN : OVERTAKEN;
    if (this.isAsked) this.askLater = () => this.ask(reason, overtaken, record);
    if (wasAll) await this.askLater?.();
    return wasAll;
  }

  private async ask(reason: string, names: readonly string[], record: Partial<wire.DataRecord> | null) {
    const asked = withAskedTexts(this.edit, names, record);
    // Whoever opens it to put a part together and saves the rest keeps there what he has saved online since. Its day
    // is still that on which it was filled in.
    const ownNames = [...(asked.textsBefore ?? []), ...(asked.ofNow ?? [])].map((own) => own.name);
    const isNewer = ({ name, value }: wire.Property) =>
      reason === PARTLY_OVERTAKEN && names.includes(name) && (value ?? '') !== '' && !ownNames.includes(name);
    await this.note(withTexts(asked, record?.properties?.filter(isNewer) ?? []));
    this.edit = { ...this.edit, askedCount: this.edit.savedOnline?.length };
    await this.keep(reason);
  }

  /** Gives the answer to a chunk that was refused. */
  private async sendChunks({ sessionId, dialogId }: Target) {
    const { largeProperties = [], propertyTimestamp } = this.sent;
    for (const name of largeProperties) {
      const chunks = await readPropertyCommit(...this.briefcase.owner, dialogId, name, propertyTimestamp);
      this.briefcase.tell('Writing image for document comment');
      for (const chunk of chunks ?? []) {
        const answer = await this.serverOf(sessionId).put(`dialogs/${dialogId}/record/${name}`, chunk);
        const { statusCode, value } = answer;
        if (statusCode < 400) continue;
        Log.error(`Unexpected result when committing a large property: ${statusCode} ${JSON.stringify(value)}`);
        return answer;
      }
    }
    return undefined;
  }

  /** A form that was saved has ended or is in read mode. Any other stays in write mode as long as its session lasts. */
  private async fateOfWriteTo({ sessionId, dialogId, formId }: Target): Promise<'taken' | 'not taken' | 'unknown'> {
    const answer = await this.readDialog(sessionId, dialogId);
    if (answer?.statusCode === 404 && !isSessionOver(answer)) {
      noteEndedForm(sessionId, formId);
      return 'taken';
    }
    const dialog = answer?.statusCode === 200 ? (answer.value as Partial<wire.Dialog> | null) : null;
    if (dialog?.viewMode === 'READ' || dialog?.dialogMode === 'DESTROYED') return 'taken';
    return dialog?.viewMode === 'WRITE' ? 'not taken' : 'unknown';
  }

  /** Nothing when a refusal may not be the server's: a hotspot or a proxy answers so, too, maybe just for a moment. */
  private async readDialog(sessionId: string, dialogId: string, names?: readonly string[]) {
    const server = this.serverOf(sessionId);
    const answer = await server.getDialog(dialogId, names);
    if (answer.statusCode < 400 || isTrouble(answer) || isSessionOver(answer)) return answer;
    return isSessionModel((await server.get()).value) ? server.getDialog(dialogId, names) : undefined;
  }

  private async finish(target: Target) {
    const { sessionId, formId, openedAt, recordId } = target;
    this.isTaken = true;
    // A server that refuses such a value says why. This one has ignored it.
    if (this.closed.length > 0) this.askLater ??= () => this.keep(WAS_CLOSED);
    this.sent = withoutValues(this.sent, this.closed);
    this.sentPictures = (isOfKnown(this.sent) && this.sent.largeProperties) || [];
    const shown = isEditOfRow(this.edit) ? this.sent : notesOf(this.sent);
    let shownIn: string | undefined;
    try {
      if (shown) shownIn = await this.writeIntoDownload(shown);
    } catch (error) {
      // The server has the edit and the download lacks it, so going offline must download again.
      Log.warn(error);
      this.briefcase.state.hasOfflineCache = false;
    }
    const { briefcase, sent } = this;
    const { replaced = [], ...edit } = this.edit;
    const { id } = recordToSend(sent);
    // Of a picture, the server may have made another one than the download shows now.
    const shownNames = shown ? recordToSend(shown).properties.map(({ name }) => name) : [];
    noteUnshown(briefcase, withoutValues(sent, shownNames), isEditOfRow(edit) ? shownIn : undefined);
    briefcase.state.replaced = [
      ...(briefcase.state.replaced ?? []),
      ...replaced.map((one) => (edit.leftAsShown ? one : { ...one, name: `${REPLACED_PREFIX}${id}, ${one.name}` })),
    ];
    const queue = await briefcase.readQueue();
    const isAwaited = ({ recordKey }: StoredText) =>
      queue.some((other) => queuedAtOf(other) !== queuedAtOf(edit) && textKeyOf(other) === recordKey);
    const stored = storedTextsIn({ ...sent, textsBefore: edit.textsBefore });
    briefcase.state.storedTexts = [...(briefcase.state.storedTexts ?? []), ...stored].filter(isAwaited);
    // A correction keeps the place of what was corrected, so what was entered behind that still counts. But the user may have
    // let go last what he had entered before.
    const ofRow = queue.filter((other) => isOfRowBeneath(sent, other));
    const isSince = (other: QueuedEditRecord, name: string) =>
      ofRow.includes(other) &&
      indexOf(queue, other) > indexOf(queue, sent) &&
      enteredAt(other, name) > (edit.formKey ?? 0);
    const ofSameRow = await editsOfSameRow(briefcase.owner, sent, queue);
    const others = [...ofRow, ...ofSameRow];
    // Another list with the row, such as that of a machine behind its next job, has not shown what goes here. But what the
    // download lacks by now could not be opened to answer.
    const elsewhere = new Set<number>();
    for (const other of editsOfLikeRecord(sent, queue))
      if (!ofSameRow.includes(other) && (await storedEditorOf(briefcase.owner, other)))
        elsewhere.add(queuedAtOf(other));
    await briefcase.changeQueue((edits) => {
      let left = replace(edits, edit, ...whatIsLeft(edit, namesIn(sent)));
      // What has not gone of it, such as the value of a closed field, has a turn of its own.
      if (this.end) left = replace(left, this.end, ...whatIsLeft(this.end, namesIn(sent)));
      // Sent after this one, the older values would undo it.
      for (const other of others) {
        const outdated = outdatedBy(sent, other).filter((name) => !isSince(other, name));
        if (outdated.length > 0)
          // The form that has refused it still holds its older picture, and would store that with the rest.
          left = replace(left, other, ...whatIsLeft({ ...other, openForm: undefined }, outdated));
      }
      const known = { ...sent, textsBefore: edit.textsBefore };
      left = left.map((other) => {
        if (indexOf(edits, other) < indexOf(edits, edit)) return withNewerValues(other, known);
        // The user may have let an older one go last. It takes over the text that has been gone on with here. He is not
        // asked about the other newer values, which `withNewerValues` has put at the end of `savedOnline`.
        const isOlder = Number(other.formKey) < Number(edit.formKey);
        if (!isOlder) return other;
        const { savedOnline: newer = [], ...renewed } = withNewerValues(other, known);
        const since = newer.slice(other.savedOnline?.length).filter(isPlainValue);
        return { ...renewed, savedOnline: other.savedOnline, laterValues: [...(other.laterValues ?? []), ...since] };
      });
      // A row is as the server has it now, and may be edited again.
      const taken = isEditOfRow(edit) ? [] : [{ persistentId: edit.persistentId, entered: recordToSend(sent) }];
      return left
        .map(withoutTextsBefore(known, this.entered))
        .map(withGoneAhead(sent))
        .map((other) => {
          if (elsewhere.has(queuedAtOf(other))) return other;
          const renewed = withKnownValues(this.entered)(other);
          return isOfSameRecord(other, sent) ? withOwnPictures(renewed, sent) : renewed;
        })
        .map((other) => {
          if (!formId || !isOfSameForm(other, edit) || queuedAtOf(other) === queuedAtOf(edit)) return other;
          const takenParts = [...(other.takenParts ?? []), ...taken];
          const { formRecordId } = edit;
          const openForm = { sessionId, formId, openedAt, ...(recordIdOf(edit) !== 'null' && { recordId }) };
          const noted = { ...other, formRecordId, openForm, takenParts };
          return withError(noted, errorOf(other), other.sentTo);
        });
    });
    this.edit = withoutValues(edit, namesIn(sent));
    await this.askLater?.();
    await this.noteWorkedOut(target).catch(Log.warn);
  }

  /** From what was written now, the server may have worked out something else than the user has entered since. */
  private async noteWorkedOut({ sessionId, dialogId }: Target) {
    const { briefcase, ahead } = this;
    if (ahead.length === 0) return;
    const read = (id: string) => this.serverOf(sessionId).get(`dialogs/${id}/record`);
    const written = await read(dialogId);
    const { records } = briefcase.state.editedRecords;
    const opened = written.statusCode === 200 || isFormNeeded(records) ? undefined : await this.openForm();
    const { value } = opened && 'dialogId' in opened ? await read(opened.dialogId) : written;
    const { id } = recordToSend(this.sent);
    // A form may have gone on to the next record.
    if (!isRecordModel(value) || value.id !== id) return;
    const isAwaited = ({ name }: wire.Property) =>
      records.some((other) => isOfSameRecord(other, this.sent) && namesIn(other).includes(name));
    const workedOut = workedOutIn(
      value,
      ahead.filter((own) => !isAwaited(own)),
    );
    if (workedOut.length === 0) return;
    briefcase.state.replaced = [...(briefcase.state.replaced ?? []), ...workedOut];
    await briefcase.saveState();
  }

  private async writeIntoDownload(sent: QueuedEditRecord) {
    const { owner, state } = this.briefcase;
    const sentKeys = sent.largeProperties?.map((name) => pictureKeyOf(recordToSend(sent).id, name));
    state.savedSinceDownload = state.savedSinceDownload?.filter((key) => !sentKeys?.includes(key));
    const editor = await storedEditorOf(owner, this.edit);
    if (!editor) return undefined;
    const entered = await readEnteredRecord(...owner, withoutValues(sent, this.edit.passwords ?? []));
    await writeRecordEdit(...owner, editor, entered, this.edit);
    return editor.id;
  }

  /** Unless another tab of the browser has noted its own since this one began. */
  private noteTarget(target: Target) {
    const noted = withError(this.edit, MAY_HAVE_ARRIVED, target);
    return this.briefcase.changeQueue((edits) =>
      isSameTarget(edits[indexOf(edits, this.edit)]?.sentTo, this.edit.sentTo)
        ? replace(edits, this.edit, noted)
        : [...edits],
    );
  }

  keep(message: string, sentTo?: Target, isRefused?: boolean) {
    const { edit } = this;
    const isTroubled = this.isTroubled ? !edit.isRefused && edit.isTroubled !== false : undefined;
    return this.putBack(withError({ ...edit, isRefused, isTroubled }, message, sentTo));
  }

  /** A record that was deleted, say, holds up no other. */
  private keepUnopened({ message, isTroubled = false }: Unopened) {
    this.isTroubled = isTroubled;
    return this.refuse(message, this.edit.sentTo, false);
  }

  private async refuse(reason = '', sentTo?: Target, isRefused = !this.isTroubled) {
    const { edit, end } = this;
    const told =
      edit.mayBeThere || end?.mayBeThere ? `${reason.trim().replace(/[^.!?]$/, '$&.')} ${MAY_BE_THERE}` : reason;
    // The reason may lie in either.
    if (end) await this.briefcase.changeQueue((edits) => replace(edits, end, withError({ ...end, isRefused }, told)));
    await this.keep(told, sentTo, isRefused);
  }

  private async keepInDoubt(message: string) {
    const { end } = this;
    this.edit = { ...this.edit, mayBeThere: true };
    if (end) {
      const sent = withOwnPictures({ ...end, mayBeThere: true }, this.sent);
      await this.briefcase.changeQueue((edits) => replace(edits, end, sent));
    }
    return this.keep(message);
  }

  /** A full storage gets its room back only from what goes. */
  private async note(noted: QueuedEditRecord) {
    if (await this.putBack(noted).catch(Log.warn)) this.edit = noted;
  }

  private putBack(edit: QueuedEditRecord) {
    return this.briefcase.changeQueue((edits) => replace(edits, edit, edit));
  }

  private serverOf(sessionId: string) {
    return new ServerSession(this.request.baseUrl(), this.request.tenantId(), sessionId);
  }
}

/** The server may end such a form for a newer one of its record, and the edit would pass for taken. */
export const isFormNeeded = (edits: readonly QueuedEditRecord[]) =>
  edits.some(({ sentTo, openForm }) => sentTo ?? openForm);

const isSameTarget = (one?: Target, other?: Target) =>
  one?.sessionId === other?.sessionId && one?.dialogId === other?.dialogId;

/** Nothing when all of the edit's values are among those. */
function whatIsLeft(edit: QueuedEditRecord, names: readonly string[]) {
  const rest = withoutValues(edit, names);
  return namesIn(rest).length > 0 ? [rest] : [];
}

const asUnopened = (answer: ClientResponse): Unopened => ({
  message: messageOf(answer.value),
  isTroubled: isTrouble(answer) || answer instanceof ForeignResponse,
});

const unexpected = (formId: string, { statusCode }: Pick<ClientResponse, 'statusCode'>) =>
  new Error(`Unexpected result when getting dialog ${formId}: ${statusCode}`);

function reasonOf({ statusCode, value }: ClientResponse) {
  const refusal = value as Partial<wire.DialogMessage> | null;
  if (statusCode >= 500 || refusal?.messageType !== 'ERROR') return '';
  const errors = refusal.children?.filter(({ messageType }) => messageType === 'ERROR') ?? [];
  return [refusal, ...errors].map((error) => `${messageOf(error)} `).join('');
}
