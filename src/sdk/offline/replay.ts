import { Log } from '@/sdk/logging/Log';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { isSessionModel } from '@/sdk/proxy/proxyTools';
import { haveSameContent } from '@/sdk/models/haveSameContent';
import { Property } from '@/sdk/models/records/Property';
import { tagOf } from '@/sdk/models/tagOf';
import { messageOf } from '@/sdk/values';
import { type ClientResponse, ForeignResponse, isTrouble } from '@/sdk/values/ClientResponse';
import type * as wire from '@/sdk/wire';
import { isDialogRedirection } from './answers';
import type { Briefcase } from './Briefcase';
import { dialogsWithin, findDialog } from './dialogsWithin';
import { REPLACED_PREFIX } from './ids';
import { joinTexts } from './joinTexts';
import {
  asText,
  dialogOfEdit,
  endRankOf,
  enteredAt,
  errorOf,
  hasSameField,
  hasText,
  indexOf,
  isAddition,
  isBeforeEnd,
  isEditOfRow,
  isHeldBack,
  isInQuestion,
  isOfKnown,
  isOfSameForm,
  isOvertaken,
  isPlain,
  isPlainValue,
  isWithin,
  MAY_BE_END,
  namesIn,
  newestWith,
  notesOf,
  OVERTAKEN,
  PARTLY_OVERTAKEN,
  pictureKeyOf,
  type QueuedEditRecord,
  queuedAtOf,
  recordIdOf,
  recordToSend,
  replace,
  WAITS_FOR_REFUSED,
  WAITS_FOR_SERVER,
  wasRefused,
  withError,
  withoutValues,
  withValue,
  withValuesOf,
} from './queuedEdits';
import { isSentWith, mayBothBeEnd, wouldBringBack } from './removedEdits';
import { invalidSession, isSessionOver, ServerSession } from './ServerSession';
import { readServerSession } from './sessions';
import { writeOfflineSession } from './stateStorage';
import type { Owner } from './store/Area';
import { readEnteredRecord, readPropertyCommit, writeRecordEdit } from './store/edits';
import { closeReplayedForms, followBreadCrumbs, noteEndedForm, noteOpenedForm, replayContext } from './store/walks';

const MAY_HAVE_ARRIVED =
  'This may have arrived. Synchronize again; if this message stays, remove it, or open and save it to send it again.';
const WAITS_FOR_ANOTHER = 'This waits for an earlier change that has not been taken yet.';
const MAY_BE_THERE = 'An earlier try may have arrived. Look at it online, and remove this if it is there.';
const WAITS_FOR_PART =
  'This waits for another part of it, which may have arrived. Once you remove that part, this is sent on its own.';
const ASKS_FIRST = 'The server asks something before it takes this. Enter it again online, and remove it here.';
const FORM_HAS_ENDED =
  'Other parts of this were sent before your session ended. Add it to them online and remove it here, or synchronize again to send it on its own.';
const NOT_WRITABLE = 'The server no longer opens this form for writing.';

type Target = NonNullable<QueuedEditRecord['sentTo']>;

/**
 * Sends the queued edits one by one. Each that the server takes leaves the stored queue before the next begins; the
 * others stay, with their reasons. It fails, and sends no more, when an answer does not come, the session ends, or the
 * storage fails.
 */
export async function processOutboundQueue(briefcase: Briefcase, request: DialogRequest) {
  const queue = await briefcase.readQueue();
  if (queue.length === 0) return;
  const session = await readServerSession(request);
  // The edits free the room that a full storage lacks.
  await writeOfflineSession(briefcase.tenantId, briefcase.userId, session).catch(Log.warn);
  const round = new Round(briefcase, request, queue);
  // What became of an earlier write tells where the other parts of its form go.
  const inDoubt = queue.filter(({ sentTo }) => sentTo);
  try {
    for (const edit of [...inDoubt, ...round.enteredSince, ...queue]) await round.deliver(edit);
    await round.deliverRest();
    await releaseEndedForms(briefcase, request.sessionId()).catch(Log.warn);
  } finally {
    await closeForms(briefcase).catch(Log.warn);
  }
}

/** The user is told now why their parts wait, and may want the next "Sync" to send them. */
async function releaseEndedForms(briefcase: Briefcase, sessionId: string) {
  const hasEnded = (edit: QueuedEditRecord) =>
    errorOf(edit) === FORM_HAS_ENDED && ![undefined, sessionId].includes(edit.openForm?.sessionId);
  if (!(await briefcase.readQueue()).some(hasEnded)) return;
  await briefcase.changeQueue((edits) =>
    edits.map((edit) => (hasEnded(edit) ? withError({ ...edit, openForm: undefined }, FORM_HAS_ENDED) : edit)),
  );
}

/** A form stays open that tells what became of a write, or that other parts are to go into. */
async function closeForms(briefcase: Briefcase) {
  const edits = await briefcase.readQueue();
  const neededIds = edits.flatMap(({ sentTo, openForm }) => [sentTo?.formId, openForm?.formId]);
  closeReplayedForms(briefcase.owner, new Set(neededIds));
}

/** One "Sync". */
class Round {
  /** The time stamps of the edits that the server has not taken. */
  private readonly failed = new Set<number>();
  /** Those among them that nobody has refused, and what waits only for such. */
  private readonly troubled = new Set<number>();
  /**
   * New records, numbers, times and texts that were entered behind what has waited for a refused one, maybe in place of
   * that. They go first, as what has waited may close the record. So may a refused one, once it is taken: what
   * cannot goes ahead of that, too.
   */
  readonly enteredSince: QueuedEditRecord[] = [];

  constructor(
    private readonly briefcase: Briefcase,
    private readonly request: DialogRequest,
    /** As it was at first. */
    private readonly queue: readonly QueuedEditRecord[],
  ) {
    for (const [index, edit] of queue.entries()) {
      const before = queue.slice(0, index);
      const ofRecord = errorOf(edit) === '' ? before.filter((other) => isWithin(other, edit)) : [];
      const mayBeTakenNow = (other: QueuedEditRecord) =>
        wasRefused(other) || isInQuestion(other) || (other.isMended && queuedAtOf(other) > queuedAtOf(edit));
      // What stays behind would put its older value back.
      const isUndone = before.some((other) => !this.enteredSince.includes(other) && wouldUndo(other, edit));
      const isAheadOf = (other: QueuedEditRecord) =>
        (endRankOf(edit) === 0 && this.hasWaited(other)) ||
        (mayBeTakenNow(other) && isBeforeEnd(edit, other) && !wouldBringBack(other, edit));
      if (!isUndone && ofRecord.some(isAheadOf)) this.enteredSince.push(edit);
    }
  }

  async deliver(next: QueuedEditRecord, someNames?: readonly string[], aheadOf?: QueuedEditRecord) {
    const edits = await this.briefcase.readQueue();
    const edit = edits[indexOf(edits, next)];
    if (!edit || this.failed.has(queuedAtOf(edit))) return;
    const names = someNames ?? namesIn(edit);
    // Two lists or forms may show one record. What a later edit holds from before this one must not come after it.
    const ofSameRow = await editsOfSameRow(this.briefcase.owner, edit, edits);
    for (const other of editsOfLikeRecord(edit, edits)) {
      // There the older value is not sent at all.
      if (ofSameRow.includes(other)) continue;
      const older = namesIn(other).filter(
        (name) => names.includes(name) && enteredAt(other, name) < enteredAt(edit, name),
      );
      if (older.length > 0) await this.deliver(other, older, edit);
    }
    await this.send(edit, names, aheadOf);
  }

  /**
   * What was refused goes once more where the server has taken a later edit that corrects a part of it, and then what has
   * waited for that.
   */
  async deliverRest() {
    const rest = (await this.briefcase.readQueue()).filter((edit) => {
      // Refused at first, these may have needed what has waited.
      return this.isCorrected(edit) || isWaiting(edit) || indexOf(this.enteredSince, edit) >= 0;
    });
    await this.deliverAgain(rest);
  }

  private async deliverAgain(all: readonly QueuedEditRecord[]) {
    for (const edit of all) this.failed.delete(queuedAtOf(edit));
    for (const edit of all) {
      await this.deliver(edit);
      if (!isWaiting(edit) || this.failed.has(queuedAtOf(edit))) continue;
      // This may be what the refused have needed, and the next one may close the record.
      const isRefused = (other: QueuedEditRecord) =>
        this.failed.has(queuedAtOf(other)) && !isWaiting(other) && isWithin(edit, other);
      await this.deliverAgain((await this.briefcase.readQueue()).filter(isRefused));
    }
  }

  /** Ahead of an edit from another list go also values that were overridden after that one. */
  private async send(next: QueuedEditRecord, names: readonly string[], aheadOf?: QueuedEditRecord) {
    const { briefcase, request, failed } = this;
    const edits = await this.askForEnd(next, await briefcase.readQueue());
    const edit = edits[indexOf(edits, next)];
    if (!edit || briefcase.isRetired || failed.has(queuedAtOf(edit))) return;
    const others = await editsOfSameRow(briefcase.owner, edit, edits);
    if (isOvertaken(edit)) {
      const isOverridden = names.every((name) => newestWith(name, [edit, ...others]) !== edit);
      // Only the last is asked about: whoever added to an earlier one would lose what he has written since.
      if (isOverridden && !aheadOf) await briefcase.changeQueue((all) => replace(all, edit, withError(edit, '')));
      // The user has yet to decide, and what was made elsewhere since waits for that as for any other failure.
      else failed.add(queuedAtOf(edit));
      return;
    }
    const inDoubt = edits.filter((other) => !edit.sentTo && other.sentTo && isOfSameForm(other, edit));
    // The next "Sync" will know whether that form goes on, or has to be opened again. Until then what is newer waits, too.
    if (inDoubt.some(({ sentTo }) => sentTo?.sessionId === request.sessionId()))
      return void failed.add(queuedAtOf(edit));
    const ofRow = [edit, ...others];
    const known = ofRow.flatMap((one) => one.savedOnline ?? []);
    const counting = names.filter((name) => {
      // As online: a server may close a record with one edit, or take a state only after the one before it.
      if (!aheadOf && !known.some((one) => one.name === name)) return true;
      const rivals = others.filter((other) => !aheadOf || enteredAt(other, name) <= enteredAt(aheadOf, name));
      return newestWith(name, [edit, ...rivals]) === edit;
    });
    if (counting.length === 0 && names.length > 0) return;
    const unsent = namesIn(edit).filter((name) => !counting.includes(name));
    const end = edits[indexOf(edits, edit) + 1];
    const isWithEnd =
      !aheadOf &&
      end &&
      isSentWith(edit, end) &&
      this.closedTooEarlyBy(end, edits).length === 0 &&
      !isUndecided(end, edits);
    const sent = isWithEnd ? withValuesOf(edit, end) : withoutValues(edit, unsent);
    const delivery = new Delivery(briefcase, request, edit, sent, aheadOf !== undefined, isWithEnd ? end : undefined);
    const isWithFailed = editsOfLikeRecord(edit, edits).some(
      (other) => !others.includes(other) && failed.has(queuedAtOf(other)),
    );
    const early = this.closedTooEarlyBy(edit, edits);
    const isServerAwaited = early.every((other) => this.troubled.has(queuedAtOf(other)));
    if (isWithFailed) await delivery.keep(WAITS_FOR_ANOTHER);
    else if (isUndecided(edit, edits)) {
      // The line may break before the others have their turn, and the user is to choose among them all.
      const isUntold = (one: QueuedEditRecord) => one.endKey === edit.endKey && errorOf(one) === '' && !one.sentTo;
      await briefcase.changeQueue((all) => all.map((one) => (isUntold(one) ? withError(one, MAY_BE_END) : one)));
      const reason = wasRefused(edit) ? errorOf(edit).replace(/[\s.]*$/, '. ') : '';
      await delivery.keep(isInQuestion(edit) ? errorOf(edit) : reason + MAY_BE_END);
    } else if (early.length > 0) await delivery.keep(isServerAwaited ? WAITS_FOR_SERVER : WAITS_FOR_REFUSED);
    // Ahead of the other part of a new record, it would become a record of its own.
    else if (inDoubt.length > 0 && !isEditOfRow(edit)) await delivery.keep(WAITS_FOR_PART);
    else await delivery.run();
    if (delivery.isTaken && !delivery.isAsked) return;
    failed.add(queuedAtOf(edit));
    if (delivery.isTroubled || (early.length > 0 && isServerAwaited)) this.troubled.add(queuedAtOf(edit));
    else this.troubled.delete(queuedAtOf(edit));
    if (isWithEnd) failed.add(queuedAtOf(end));
  }

  /**
   * A refused edit may be taken now, as what it lacked has been entered since. If it is the end of its record, that would
   * close out what has yet to go.
   */
  private async askForEnd(next: QueuedEditRecord, edits: readonly QueuedEditRecord[]) {
    const refused = edits[indexOf(edits, next)];
    if (!refused || !wasRefused(refused) || this.isCorrected(refused)) return edits;
    const since = this.queue.slice(indexOf(this.queue, refused) + 1);
    const isMended = since.some((edit) => indexOf(edits, edit) < 0 && isWithin(refused, edit));
    if (!isMended) return edits;
    // What was refused, too, could hardly be corrected then.
    const isClosedOut = (edit: QueuedEditRecord) =>
      endRankOf(refused) > 0 && wasRefused(edit) && isWithin(refused, edit);
    const rivals = edits
      .slice(indexOf(edits, refused) + 1)
      .filter((edit) => mayBothBeEnd(refused, edit) || isClosedOut(edit));
    const isAsked = (edit: QueuedEditRecord) =>
      [refused, ...rivals].some((one) => queuedAtOf(one) === queuedAtOf(edit));
    const endKey = queuedAtOf(refused);
    if (rivals.length === 0) return edits;
    return this.briefcase.changeQueue((all) => all.map((edit) => (isAsked(edit) ? { ...edit, endKey } : edit)));
  }

  /**
   * What the server has refused can hardly be corrected once a later edit has closed its record. So that waits until the
   * refused has been taken or removed, or until the user sends it all the same: the refused may need it.
   */
  private closedTooEarlyBy(edit: QueuedEditRecord, edits: readonly QueuedEditRecord[]) {
    // Such a form, as "Finish", closes the record, too. But what became of an earlier write must be learnt first.
    if (edit.isReleased || edit.sentTo || isAddition(edit)) return [];
    const { properties } = recordToSend(edit);
    // A number, a time or a note closes nothing, and may be the correction. But a signature may, in any form.
    const isHarmless =
      isEditOfRow(edit) && !edit.isSigned && properties.every(({ format }) => format && format !== 'code-ref');
    const corrected = edits.filter((other) => this.failed.has(queuedAtOf(other)) && this.isCorrectedBy(edit, other));
    const isPassed = (other: QueuedEditRecord) =>
      corrected.includes(other) || (corrected.length > 0 && this.hasWaited(other));
    return (
      edits
        .slice(0, indexOf(edits, edit))
        .filter((other) => this.failed.has(queuedAtOf(other)) && !isRenewedBy(other, edit))
        // The points of a sheet are records of their own, and may stand in a list as well.
        .filter((other) => wouldUndo(other, edit) || (!isHarmless && isWithin(edit, other) && !isPassed(other)))
    );
  }

  /** Entered since the refusal, by "Edit": what has waited behind the refused, such as "Finish", must not go ahead of it. */
  private isCorrectedBy(edit: QueuedEditRecord, refused: QueuedEditRecord) {
    const [errorOfEdit, reason] = [edit, refused].map((one) => errorOf(this.before(one) ?? one));
    const isOfSameRow = isEditOfRow(edit) && isEditOfRow(refused) && recordToSend(edit).id === recordToSend(refused).id;
    const isPart = isOfSameRow && isPlain(edit) && namesIn(edit).every((name) => namesIn(refused).includes(name));
    return errorOfEdit === '' && reason !== '' && !this.hasWaited(refused) && (isPart || isRenewedBy(refused, edit));
  }

  /** The server has taken a later edit that holds a part of it. */
  private isCorrected(edit: QueuedEditRecord) {
    const before = this.before(edit);
    return before !== undefined && namesIn(edit).length < namesIn(before).length;
  }

  private hasWaited(edit: QueuedEditRecord) {
    return isHeldBack(this.before(edit) ?? edit);
  }

  private before(edit: QueuedEditRecord): QueuedEditRecord | undefined {
    return this.queue[indexOf(this.queue, edit)];
  }
}

/** The way of one edit to the server. */
class Delivery {
  /** The server has taken what was to go, if anything was. */
  isTaken = false;
  /** The user has yet to decide on the rest, and may need the record for that. */
  isAsked = false;
  /** Nobody has refused it: the server was in trouble, or something on the way to it. */
  isTroubled = false;
  /** Once the rest has gone: if that is refused, the user reads why, and the next "Sync" asks. */
  private askLater?: () => Promise<void>;
  /** A server may take a status only with its reason, which a later edit has corrected. So all may go once, ahead of that. */
  private hasGoneWhole = false;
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
    /** What may close the record, or be closed out of it, and goes along. */
    private readonly end?: QueuedEditRecord,
  ) {
    this.entered = sent;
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
    if (openTarget) return this.sendTo(openTarget);
    const { breadCrumb } = this.edit;
    const sessionId = this.request.sessionId();
    const formId = await replayContext(...this.briefcase.remoteOf(this.request), breadCrumb, '');
    if (typeof formId !== 'string') {
      this.isTroubled = formId?.isTroubled === true;
      return this.refuse(formId?.message);
    }
    const answer = await this.serverOf(sessionId).getDialog(formId, [this.edit.persistentId]);
    if (isSessionOver(answer)) throw invalidSession();
    if (answer.statusCode !== 200) return this.keepUnopened(answer);
    const dialog = this.targetIn(answer);
    // A dialog in read mode would afterwards pass for one that has taken the edit.
    if (!dialog || dialog.viewMode === 'READ') return this.refuse(NOT_WRITABLE);
    return this.sendTo({ sessionId, dialogId: dialog.id, formId });
  }

  /** The edit's place in the form that has taken another part of it, unless that write has ended the form. */
  private async findInOpenForm(): Promise<Target | 'ended' | undefined> {
    const { openForm, recordId = 'null', takenParts = [] } = this.edit;
    // One that has refused a picture still holds it, and would store it over the one that was saved online since.
    if (!openForm || (isEditOfRow(this.edit) && this.edit.savedOnline?.length)) return undefined;
    const answer = await this.readDialog(openForm.sessionId, openForm.formId, [this.edit.persistentId]);
    if (!answer) {
      // This session has answered before, and the form may well be there.
      if (openForm.sessionId === this.request.sessionId()) throw unexpected(openForm.formId, { statusCode: 404 });
      return undefined;
    }
    if (isTrouble(answer)) throw unexpected(openForm.formId, answer);
    // Another form would make a second record of what the user has entered as one.
    const isPartOfNew = recordId === 'null' && !isEditOfRow(this.edit) && takenParts.length > 0;
    if (isSessionOver(answer) && isPartOfNew) return 'ended';
    if (answer.statusCode !== 200) return undefined;
    const dialog = this.targetIn(answer);
    const isOpen = dialog?.viewMode === 'WRITE' && dialog.dialogMode !== 'DESTROYED';
    return isOpen ? { ...openForm, dialogId: dialog.id } : undefined;
  }

  private targetIn({ value }: ClientResponse) {
    return dialogOfEdit(dialogsWithin(value as wire.Dialog), this.edit);
  }

  private async sendTo(target: Target) {
    const known = await this.readRecordAt(target);
    // A proxy's refusal would pass for a record without values.
    if (known && known.statusCode >= 400) return this.keepUnopened(known);
    if (known) {
      const record = known.value as Partial<wire.DataRecord> | null;
      if (await this.isOvertakenIn(record)) return;
      this.sent = withTexts(this.sent, joinedTextsIn(this.sent, record));
      const replaced = [...(this.edit.replaced ?? []), ...replacedBy(this.sent, record)];
      // Without an answer, the next "Sync" may find this one's own pictures there.
      const sent = withOwnPictures(withSentTexts(this.edit, this.sent, record), this.sent);
      const noted = replaced.length > 0 ? { ...sent, replaced } : sent;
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
    const lacksSome = !this.isAhead && !this.isAsked && namesIn(this.sent).length < namesIn(this.edit).length;
    if (fate === 'taken') await this.finish(target);
    else if (fate === 'not taken' && lacksSome && !this.hasGoneWhole) {
      this.hasGoneWhole = true;
      this.sent = this.edit;
      await this.sendTo(target);
    } else if (fate === 'not taken') await this.refuse(reasonOf(answer));
    else if (!createsSomething) await this.keepInDoubt(reasonOf(answer));
  }

  /** The record as the server has it now, where others may have changed what is to go. */
  private async readRecordAt({ sessionId, dialogId }: Target) {
    const { savedOnline = [], emptyPictures = [] } = isOfKnown(this.edit) ? this.edit : {};
    const valuesBefore = isEditOfRow(this.sent) ? (this.sent.valuesBefore ?? []) : [];
    const known = [...savedOnline, ...emptyPictures, ...textsBeforeOf(this.sent), ...valuesBefore];
    if (known.length === 0) return undefined;
    const answer = await this.serverOf(sessionId).get(`dialogs/${dialogId}/record`);
    if (isSessionOver(answer)) throw invalidSession();
    return answer;
  }

  /** Leaves out what was changed online since and can be put together by the user only, and says whether that was all. */
  private async isOvertakenIn(record: Partial<wire.DataRecord> | null) {
    const found = isOfKnown(this.edit) ? overtakenIn(this.sent, record) : [];
    if (found.length === 0) return false;
    const { briefcase, edit } = this;
    const others = await editsOfSameRow(briefcase.owner, edit, await briefcase.readQueue());
    // Only the last is asked about, which holds what was added to the others.
    const overtaken = found.filter((name) => this.isAhead || newestWith(name, [edit, ...others]) === edit);
    this.sent = withoutValues(
      this.sent,
      found.filter((name) => !overtaken.includes(name)),
    );
    if (overtaken.length === 0) return (this.isTaken = namesIn(this.sent).length === 0);
    const rest = withoutValues(this.sent, overtaken);
    // A state or signature that was saved with a note may close the record, and what is left may need it.
    const mayClose = rest.isSigned || recordToSend(rest).properties.some((one) => !isPlainValue(one));
    // Each write of a form of its own may create something, so that goes whole.
    const isWhole = !isEditOfRow(this.edit) && namesIn(rest).length > 0;
    if ((mayClose || isWhole) && !this.isAhead) {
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
    await this.note(withAskedTexts(this.edit, names, record));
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

  private async finish({ sessionId, formId }: Target) {
    this.isTaken = true;
    const shown = isEditOfRow(this.edit) ? this.sent : notesOf(this.sent);
    try {
      if (shown) await this.writeIntoDownload(shown);
    } catch (error) {
      // The server has the edit and the download lacks it, so going offline must download again.
      Log.warn(error);
      this.briefcase.state.hasOfflineCache = false;
    }
    const { briefcase, sent } = this;
    const { replaced = [], ...edit } = this.edit;
    const { id } = recordToSend(sent);
    noteUnshown(briefcase, withoutValues(sent, shown ? namesIn(shown) : []));
    briefcase.state.replaced = [
      ...(briefcase.state.replaced ?? []),
      ...replaced.map((one) => ({ ...one, name: `${REPLACED_PREFIX}${id}, ${one.name}` })),
    ];
    const queue = await briefcase.readQueue();
    // A correction keeps the place of what was corrected, so what was entered behind that still counts.
    const ofRow = queue.slice(0, indexOf(queue, sent)).filter((other) => isOfRowBeneath(sent, other));
    const others = [...ofRow, ...(await editsOfSameRow(briefcase.owner, sent, queue))];
    await briefcase.changeQueue((edits) => {
      let left = replace(edits, edit, ...whatIsLeft(edit, namesIn(sent)));
      if (this.end) left = replace(left, this.end);
      // Sent after this one, the older values would undo it.
      for (const other of others) {
        const outdated = outdatedBy(sent, other);
        if (outdated.length > 0)
          // The form that has refused it still holds its older picture, and would store that with the rest.
          left = replace(left, other, ...whatIsLeft({ ...other, openForm: undefined }, outdated));
      }
      const known = { ...sent, textsBefore: edit.textsBefore };
      left = left.map((other) =>
        indexOf(edits, other) < indexOf(edits, edit) ? withNewerValues(other, known) : other,
      );
      // A row is as the server has it now, and may be edited again.
      const taken = isEditOfRow(edit) ? [] : [{ persistentId: edit.persistentId, entered: recordToSend(sent) }];
      return left
        .map(withoutTextsBefore(known))
        .map(withKnownValues(this.entered))
        .map((other) => (recordToSend(other).id === id ? withOwnPictures(other, sent) : other))
        .map((other) => {
          if (!formId || !isOfSameForm(other, edit) || queuedAtOf(other) === queuedAtOf(edit)) return other;
          const takenParts = [...(other.takenParts ?? []), ...taken];
          const noted = { ...other, openForm: { sessionId, formId }, takenParts };
          return withError(noted, errorOf(other), other.sentTo);
        });
    });
    this.edit = withoutValues(edit, namesIn(sent));
    await this.askLater?.();
  }

  private async writeIntoDownload(sent: QueuedEditRecord) {
    const { owner, state } = this.briefcase;
    const sentKeys = sent.largeProperties?.map((name) => pictureKeyOf(recordToSend(sent).id, name));
    state.savedSinceDownload = state.savedSinceDownload?.filter((key) => !sentKeys?.includes(key));
    const editor = await storedEditorOf(owner, this.edit);
    if (!editor) return;
    const entered = await readEnteredRecord(...owner, withoutValues(sent, this.edit.passwords ?? []));
    await writeRecordEdit(...owner, editor, entered, isEditOfRow(this.edit));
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

  keep(message: string, sentTo?: Target) {
    return this.putBack(withError(this.edit, message, sentTo));
  }

  /** A record that was deleted, say, holds up no other. */
  private keepUnopened(answer: ClientResponse) {
    this.isTroubled = isTrouble(answer) || answer instanceof ForeignResponse;
    return this.refuse(messageOf(answer.value), this.edit.sentTo);
  }

  private async refuse(reason = '', sentTo?: Target) {
    const { edit, end } = this;
    const told =
      edit.mayBeThere || end?.mayBeThere ? `${reason.trim().replace(/[^.!?]$/, '$&.')} ${MAY_BE_THERE}` : reason;
    // The reason may lie in either.
    if (end) await this.briefcase.changeQueue((edits) => replace(edits, end, withError(end, told)));
    await this.keep(told, sentTo);
  }

  private async keepInDoubt(message: string) {
    const { end } = this;
    this.edit = { ...this.edit, mayBeThere: true };
    if (end) await this.briefcase.changeQueue((edits) => replace(edits, end, { ...end, mayBeThere: true }));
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

/**
 * The fields that the server's record has as the user has entered them online since, and the lines of text to which others
 * have put something else than he. Of a picture nobody can tell, unless there was none.
 */
function overtakenIn(edit: QueuedEditRecord, record: Partial<wire.DataRecord> | null) {
  const { savedOnline } = edit;
  const isAmong = (stored: Property, all: readonly wire.Property[] = []) =>
    all.some((other) => other.name === stored.name && stored.equals(asStored(other)));
  const differsFrom = (stored: Property, all: readonly wire.Property[] = []) =>
    all.some(({ name }) => name === stored.name) && !isAmong(stored, all);
  const { properties: entered } = recordToSend(edit);
  const values = entered
    .map(({ type, name, format }) => {
      // A server may leave out the format, and an empty value altogether.
      const stored = record?.properties?.find((one) => one.name === name);
      return asStored({ type, name, value: stored?.value ?? null, format: stored?.format ?? format });
    })
    .filter((stored) => differsFrom(stored, entered))
    .filter(
      (stored) =>
        isAmong(stored, savedOnline) ||
        savedOnline
          ?.map(asStored)
          .some((saved) => isAddedTo(saved, stored) || (differsFrom(saved, entered) && isTidied(saved, stored))),
    )
    .map(({ name }) => name);
  const isThere = (name: string) => record?.properties?.some((one) => one.name === name && one.value);
  const isOfOthers = (name: string) => edit.emptyPictures?.includes(name) && isThere(name);
  const isSavedOnline = (name: string) => savedOnline?.some((saved) => saved.name === name);
  const pictures = edit.largeProperties?.filter((name) => isSavedOnline(name) || isOfOthers(name)) ?? [];
  const rivals = joinedTextsIn(edit, record).filter((text) => isLineOf(edit, text) && asText(text).includes('\n'));
  return [...new Set([...values, ...rivals.map(({ name }) => name), ...pictures])];
}

/** What the server has of the user, and the download lacks. The next entry is not to take that for somebody else's. */
export function noteUnshown({ state }: Briefcase, sent: QueuedEditRecord) {
  if (!isOfKnown(sent)) return;
  const { id, properties } = recordToSend(withoutValues(sent, sent.passwords ?? []));
  const pictures = (sent.largeProperties ?? []).map((name) => new Property(name, null).toJSON());
  const noted = [...properties, ...pictures].map((one) => ({ ...one, name: pictureKeyOf(id, one.name) }));
  const isOlder = (one: wire.Property) => !noted.some(({ name }) => name === one.name);
  state.sentSinceDownload = [...(state.sentSinceDownload ?? []).filter(isOlder), ...noted];
}

const withOwnPictures = (edit: QueuedEditRecord, { largeProperties = [] }: QueuedEditRecord) => ({
  ...edit,
  emptyPictures: edit.emptyPictures?.filter((name) => !largeProperties.includes(name)),
});

/** What the user had entered before is nothing that others have. But what he has corrected since is lost, too. */
const withKnownValues =
  (taken: QueuedEditRecord) =>
  (edit: QueuedEditRecord): QueuedEditRecord => {
    const { id, properties } = recordToSend(taken);
    // A state or a password is never told.
    const isTold = (name: string) =>
      [...(edit.valuesBefore ?? []), ...(edit.textsBefore ?? [])].some((one) => one.name === name);
    const isKnown = ({ name }: wire.Property) => isTold(name) && enteredAt(taken, name) <= enteredAt(edit, name);
    const values = recordToSend(edit).id === id && edit.valuesBefore ? properties.filter(isKnown) : [];
    return values.length > 0 ? { ...edit, valuesBefore: [...edit.valuesBefore!, ...values] } : edit;
  };

/** What others have entered in the row since, unless it is joined with what is to go. */
function replacedBy(sent: QueuedEditRecord, record: Partial<wire.DataRecord> | null) {
  if (!isEditOfRow(sent)) return [];
  return recordToSend(sent).properties.flatMap((entered) => {
    const isOfField = ({ name }: wire.Property) => name === entered.name;
    const theirs = record?.properties?.find(isOfField);
    const before = sent.valuesBefore?.filter(isOfField) ?? [];
    if (!theirs || before.length === 0 || sent.textsBefore?.some(isOfField)) return [];
    const stored = asStored({ ...theirs, format: theirs.format ?? entered.format });
    const known = [...before, ...(sent.replaced ?? []), entered].filter(isOfField);
    const isKnown = stored.value === null || known.some((one) => stored.equals(asStored(one)));
    return isKnown ? [] : [{ ...theirs, format: theirs.format ?? entered.format }];
  });
}

/** The texts with what others have written there since, which stays: the user has never seen it. */
function joinedTextsIn(edit: QueuedEditRecord, record: Partial<wire.DataRecord> | null) {
  const textsOf = (name: string, properties: readonly wire.Property[] = []) =>
    properties.filter((one) => one.name === name).map(asText);
  return recordToSend(edit).properties.flatMap((text) => {
    const known = textsOf(text.name, textsBeforeOf(edit));
    const [theirs] = textsOf(text.name, record?.properties);
    if (known.length === 0 || !theirs) return [];
    const own = textsOf(text.name, [...(edit.savedOnline ?? []), ...(edit.valuesBefore ?? [])]);
    const value = joinTexts(known, theirs, asText(text), own);
    return value === asText(text) ? [] : [{ ...text, value }];
  });
}

const withTexts = (edit: QueuedEditRecord, texts: readonly wire.Property[]) =>
  texts.reduce((joined, { name, value }) => withValue(joined, name, value), edit);

/** Whoever is asked about a text finds in it what the server has now. What comes there later, he has not seen. */
function withAskedTexts(edit: QueuedEditRecord, names: readonly string[], record: Partial<wire.DataRecord> | null) {
  const valueOf = (name: string) => record?.properties?.find((one) => one.name === name)?.value ?? '';
  const textsBefore = edit.textsBefore
    ?.filter(({ name }, index, all) => !names.includes(name) || all.findIndex((one) => one.name === name) === index)
    .map((text) => (names.includes(text.name) ? { ...text, value: valueOf(text.name) } : text));
  const asked = joinedTextsIn(edit, record)
    .filter(({ name }) => names.includes(name))
    .map((text) => (isLineOf(edit, text) ? { ...text, value: asText(text).replace(/\s*\n\s*/g, ' / ') } : text));
  return { ...withTexts(edit, asked), textsBefore };
}

/** What a new record holds at first is no text that others change. */
const textsBeforeOf = (edit: QueuedEditRecord) => (isOfKnown(edit) ? (edit.textsBefore ?? []) : []);

const isLineOf = ({ textsBefore }: QueuedEditRecord, { name }: wire.Property) =>
  !textsBefore?.some((text) => text.name === name && text.format === 'text-block');

/** The server may have what goes out now, though no answer comes, or still what it had. Others may go on with either. */
function withSentTexts(
  edit: QueuedEditRecord,
  sent: QueuedEditRecord,
  record: Partial<wire.DataRecord> | null,
): QueuedEditRecord {
  const texts = textsBeforeOf(edit);
  const isNew = ({ name, value }: wire.Property) => !texts.some((one) => one.name === name && one.value === value);
  const ofText = (properties: readonly wire.Property[] = []) =>
    properties.flatMap((property) => {
      const text = texts.find(({ name }) => name === property.name && namesIn(sent).includes(name));
      return text ? [{ ...property, format: text.format }] : [];
    });
  const joined = ofText(recordToSend(sent).properties);
  const stored = ofText(record?.properties).filter(isNew);
  const entered = [...ofText(recordToSend(edit).properties), ...joined].filter(isNew);
  // All that the user has written comes after what others have: see `withoutTextsBefore`.
  return { ...withTexts(edit, joined), textsBefore: [...stored, ...(edit.textsBefore ?? []), ...entered] };
}

/** A report that was refused goes whole. If it is ever taken, its older values must not undo these unseen. */
function withNewerValues(edit: QueuedEditRecord, taken: QueuedEditRecord): QueuedEditRecord {
  const { id, properties } = recordToSend(taken);
  if (isEditOfRow(edit) || !isOfKnown(edit) || recordToSend(edit).id !== id) return edit;
  const newer = properties.filter(
    ({ name }) => namesIn(edit).includes(name) && enteredAt(edit, name) < enteredAt(taken, name),
  );
  if (newer.length === 0) return edit;
  const isText = ({ name }: wire.Property) => edit.textsBefore?.some((text) => text.name === name);
  // What was written on its text holds that. Any other will be joined.
  const isGrown = (one: wire.Property) =>
    isText(one) && taken.textsBefore?.some((text) => text.name === one.name && hasText(edit, text));
  const texts = newer.filter(isGrown);
  const textsBefore = [...(edit.textsBefore ?? []), ...texts];
  const savedOnline = [...(edit.savedOnline ?? []), ...newer.filter((one) => !isText(one))];
  return { ...withTexts(edit, texts), textsBefore, savedOnline };
}

/** What stood there before the taken edit matters no more to those that were written on it. */
const withoutTextsBefore =
  (taken: QueuedEditRecord) =>
  (edit: QueuedEditRecord): QueuedEditRecord => {
    const isTaken = ({ name, value }: wire.Property) =>
      recordToSend(edit).id === recordToSend(taken).id &&
      namesIn(taken).includes(name) &&
      taken.textsBefore?.some((text) => text.name === name && text.value === value);
    const textsBefore = edit.textsBefore?.filter(
      ({ name }, index, all) => !all.slice(index + 1).some((later) => later.name === name && isTaken(later)),
    );
    return { ...edit, textsBefore };
  };

/** A colleague may have added to a text since. */
const isAddedTo = (saved: Property, { name, value }: Property) =>
  name === saved.name && typeof saved.value === 'string' && typeof value === 'string' && value.includes(saved.value);

/** Some servers store a text in capitals, and round a number. */
const isTidied = (saved: Property, { name, value }: Property) =>
  name === saved.name &&
  (typeof saved.value === 'number' && typeof value === 'number'
    ? Math.abs(saved.value - value) <= 0.5
    : typeof saved.value === 'string' &&
      typeof value === 'string' &&
      value.toLowerCase() === saved.value.toLowerCase());

/** Phones end a picked word with a space, which many servers drop, and an empty text may come back as none. */
const asStored = ({ value, ...property }: wire.Property) =>
  Property.fromJSON({ ...property, value: typeof value === 'string' ? value.trim() || null : value });

const isWaiting = (edit: QueuedEditRecord) => isHeldBack(edit) || errorOf(edit) === WAITS_FOR_ANOTHER;

const isSameTarget = (one?: Target, other?: Target) =>
  one?.sessionId === other?.sessionId && one?.dialogId === other?.dialogId;

/** Nothing when all of the edit's values are among those. */
function whatIsLeft(edit: QueuedEditRecord, names: readonly string[]) {
  const rest = withoutValues(edit, names);
  return namesIn(rest).length > 0 ? [rest] : [];
}

const unexpected = (formId: string, { statusCode }: Pick<ClientResponse, 'statusCode'>) =>
  new Error(`Unexpected result when getting dialog ${formId}: ${statusCode}`);

function reasonOf({ statusCode, value }: ClientResponse) {
  const refusal = value as Partial<wire.DialogMessage> | null;
  if (statusCode >= 500 || refusal?.messageType !== 'ERROR') return '';
  const errors = refusal.children?.filter(({ messageType }) => messageType === 'ERROR') ?? [];
  return [refusal, ...errors].map((error) => `${messageOf(error)} `).join('');
}

/** Those of the others that change the same row of the same list as the edit. */
export async function editsOfSameRow(owner: Owner, edit: QueuedEditRecord, all: readonly QueuedEditRecord[]) {
  const found: QueuedEditRecord[] = [];
  for (const other of editsOfLikeRecord(edit, all))
    if ((await placeOf(owner, other)) === (await placeOf(owner, edit))) found.push(other);
  return found;
}

/** Those of the others that change a record of the same id, wherever it stands, in a field of one name. */
function editsOfLikeRecord(edit: QueuedEditRecord, all: readonly QueuedEditRecord[]) {
  if (!isEditOfRow(edit)) return [];
  return all.filter(
    (other) =>
      isEditOfRow(other) &&
      queuedAtOf(other) !== queuedAtOf(edit) &&
      recordToSend(other).id === recordToSend(edit).id &&
      hasSameField(other, edit),
  );
}

/** Only an edit of the row takes the older values out of the queue. */
const isRenewedBy = (older: QueuedEditRecord, edit: QueuedEditRecord) =>
  isEditOfRow(older) &&
  isEditOfRow(edit) &&
  recordToSend(older).id === recordToSend(edit).id &&
  namesIn(older).every((name) => namesIn(edit).includes(name) && enteredAt(older, name) <= enteredAt(edit, name));

/** What a form of its own holds for a field of the edit is sent whole. A new record has no older values. */
export const wouldUndo = (form: QueuedEditRecord, edit: QueuedEditRecord) =>
  !isEditOfRow(form) &&
  recordIdOf(edit) !== 'null' &&
  recordToSend(form).id === recordToSend(edit).id &&
  hasSameField(form, edit);

/** Whether the form was opened from the row that the other one edits, and for its record: no other in there has that id. */
const isOfRowBeneath = (form: QueuedEditRecord, edit: QueuedEditRecord) =>
  !isEditOfRow(form) &&
  isEditOfRow(edit) &&
  isOfKnown(form) &&
  recordToSend(form).id === recordToSend(edit).id &&
  form.breadCrumb.some(
    ({ breadcrumb: { persistentId, recordId } }) =>
      persistentId === edit.breadCrumb.at(-1)?.breadcrumb.persistentId && recordId.includes(recordToSend(edit).id),
  );

/** After a form of its own, a note is joined, and a state may follow on another one. */
function outdatedBy(sent: QueuedEditRecord, other: QueuedEditRecord) {
  const isToFollow = (one: wire.Property) =>
    !isEditOfRow(sent) && (!isPlainValue(one) || other.textsBefore?.some(({ name }) => name === one.name));
  const kept = recordToSend(other).properties.filter(isToFollow);
  return namesIn(other).filter(
    (name) =>
      namesIn(sent).includes(name) &&
      enteredAt(other, name) < enteredAt(sent, name) &&
      !kept.some((one) => one.name === name),
  );
}

async function storedEditorOf(owner: Owner, edit: QueuedEditRecord) {
  const opened = await followBreadCrumbs(...owner, edit.breadCrumb);
  return findDialog(dialogsWithin(opened?.at(-1)?.form ?? {}), edit.persistentId, recordIdOf(edit));
}

/** Unless something behind them all is surely the end. But what became of an earlier write must be learnt first. */
function isUndecided(edit: QueuedEditRecord, edits: readonly QueuedEditRecord[]) {
  const rivals = edits.filter(({ endKey }) => edit.endKey !== undefined && endKey === edit.endKey);
  const last = indexOf(edits, rivals.at(-1) ?? edit);
  const isBehind = (end: QueuedEditRecord, at: number) =>
    at > last || (at === last - 1 && isSentWith(end, edits[last]!));
  const isEndOfAll = (end: QueuedEditRecord, at: number) =>
    isBehind(end, at) && rivals.every((one) => isWithin(end, one) && endRankOf(one) < endRankOf(end));
  return rivals.length > 1 && !edit.sentTo && !edits.some(isEndOfAll);
}

/** Names the edited dialog. Several ways may lead to one, and the rows of two lists may have the same id. */
async function placeOf(owner: Owner, edit: QueuedEditRecord) {
  const editor = await storedEditorOf(owner, edit);
  return editor?.id ?? JSON.stringify([edit.persistentId, edit.breadCrumb.map(({ breadcrumb }) => breadcrumb)]);
}
