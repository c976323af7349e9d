import { pause } from '@/device/basics';
import { Log } from '@/sdk/logging/Log';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { forEachAtOnce } from './atOnce';
import type { Briefcase } from './Briefcase';
import { Delivery, FORM_HAS_ENDED, isFormNeeded, WAITS_FOR_ANOTHER, WAITS_FOR_PART, WAS_CLOSED } from './Delivery';
import {
  endRankOf,
  enteredAt,
  errorOf,
  hasSameField,
  indexOf,
  isAddition,
  isBeforeEnd,
  isDated,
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
  mayBeOne,
  namesIn,
  newestWith,
  pointKeyOf,
  queuedAtOf,
  type QueuedEditRecord,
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
import { editsOfLikeRecord, editsOfSameRow, isRenewedBy, wouldUndo } from './sameRecord';
import { MAX_REQUESTS_AT_ONCE } from './ServerSession';
import { readServerSession } from './sessions';
import { writeOfflineSession } from './stateStorage';
import { closeReplayedForms } from './store/walks';

/**
 * Sends the queued edits one by one. Each that the server takes leaves the stored queue before the next begins; the
 * others stay, with their reasons. It fails, and sends no more, when an answer does not come, the session ends, or the
 * storage fails.
 */
export async function processOutboundQueue(briefcase: Briefcase, request: DialogRequest) {
  const queue = await briefcase.readQueue();
  if (queue.length === 0) return;
  briefcase.syncedAt = Date.now();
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
    await notePictures(briefcase, round.withPictures).catch(Log.warn);
  } finally {
    await closeForms(briefcase).catch(Log.warn);
  }
}

/** All has gone by then, so the user does not wait long for it. */
async function notePictures(briefcase: Briefcase, deliveries: readonly Delivery[]) {
  if (deliveries.length === 0 || isFormNeeded(await briefcase.readQueue())) return;
  let isLate = false;
  const looks = forEachAtOnce(MAX_REQUESTS_AT_ONCE, deliveries, async (delivery) => isLate || delivery.notePictures());
  await Promise.race([looks, pause(15_000)]);
  isLate = true;
  await briefcase.saveState();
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
  /** What the server has taken together with pictures for existing records. */
  readonly withPictures: Delivery[] = [];

  constructor(
    private readonly briefcase: Briefcase,
    private readonly request: DialogRequest,
    /** As it was at first. */
    private readonly queue: readonly QueuedEditRecord[],
  ) {
    for (const [index, edit] of queue.entries()) {
      const before = queue.slice(0, index);
      // A part of a new record may end its form, which the other parts need.
      const isPartOfNew = (other: QueuedEditRecord) => [edit, other].every(isAddition) && isOfSameForm(other, edit);
      const ofRecord =
        errorOf(edit) === '' ? before.filter((other) => isWithin(other, edit) && !isPartOfNew(other)) : [];
      const mayBeTakenNow = (other: QueuedEditRecord) =>
        wasRefused(other) || isInQuestion(other) || (other.isMended && queuedAtOf(other) > queuedAtOf(edit));
      // What stays behind would put its older value back.
      const isUndone = before.some((other) => !this.enteredSince.includes(other) && wouldUndo(other, edit));
      const isAheadOf = (other: QueuedEditRecord) =>
        (endRankOf(edit) === 0 && this.hasWaited(other)) ||
        (mayBeTakenNow(other) && isBeforeEnd(edit, other) && !wouldBringBack(other, edit));
      const isClosedOut = before.some((other) => isClosedOutBy(other, edit));
      if (!isUndone && (isClosedOut || ofRecord.some(isAheadOf))) this.enteredSince.push(edit);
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
    const known = ofRow.flatMap((one) => one.savedOnline ?? []).filter(({ isGuessed }) => !isGuessed);
    const counting = names.filter((name) => {
      // As online: a server may close a record with one edit, or take a state only after the one before it.
      if (!aheadOf && !known.some((one) => one.name === name)) return true;
      const rivals = others.filter((other) => !aheadOf || enteredAt(other, name) <= enteredAt(aheadOf, name));
      return newestWith(name, [edit, ...rivals]) === edit;
    });
    if (counting.length === 0 && names.length > 0) return;
    const end = edits[indexOf(edits, edit) + 1];
    const isWithEnd =
      !aheadOf &&
      end &&
      isSentWith(edit, end) &&
      // The user has yet to decide on that one.
      !isOvertaken(end) &&
      errorOf(end) !== WAS_CLOSED &&
      this.closedTooEarlyBy(end, edits).length === 0 &&
      !isUndecided(end, edits);
    const late = aheadOf || isWithEnd ? [] : lastStatesOf(edit, edits);
    const unsent = namesIn(edit).filter((name) => !counting.includes(name) || late.includes(name));
    const whole = aheadOf ? edit : withCorrections(edit, others);
    const sent = isWithEnd ? withValuesOf(edit, end) : withoutValues(whole, unsent);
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
      await delivery.keep(isInQuestion(edit) ? errorOf(edit) : reason + MAY_BE_END, undefined, edit.isRefused);
    } else if (early.length > 0) await delivery.keep(isServerAwaited ? WAITS_FOR_SERVER : WAITS_FOR_REFUSED);
    // Ahead of the other part of a new record, it would become a record of its own.
    else if (inDoubt.length > 0 && !isEditOfRow(edit)) await delivery.keep(WAITS_FOR_PART);
    else await delivery.run();
    if (delivery.sentPictures.length > 0) this.withPictures.push(delivery);
    if (delivery.isTaken && !delivery.isAsked) {
      if (late.length === 0) return;
      await briefcase.changeQueue((all) => withLast(all, edit));
      // `deliverRest` sends it.
      failed.add(queuedAtOf(edit));
      return;
    }
    const corrected = await this.putIntoCorrection(edit);
    if (corrected) {
      await this.deliver(corrected);
      return;
    }
    failed.add(queuedAtOf(edit));
    if (delivery.isTroubled || (early.length > 0 && isServerAwaited)) this.troubled.add(queuedAtOf(edit));
    else this.troubled.delete(queuedAtOf(edit));
    if (delivery.end) failed.add(queuedAtOf(delivery.end));
  }

  /**
   * Some notice a wrong reading or a missing remark themselves, and open the sheet again before the server has seen it. So
   * that goes once more, with what they have made of it.
   */
  private async putIntoCorrection(edit: QueuedEditRecord): Promise<QueuedEditRecord | undefined> {
    const edits = await this.briefcase.readQueue();
    const refused = edits[indexOf(edits, edit)];
    if (!refused?.isPoint || !refused.isRefused || !wasRefused(refused)) return undefined;
    const { id } = recordToSend(refused);
    const mayBeNext = (one: QueuedEditRecord) =>
      recordToSend(one).id === id && mayBeOne(id, one.breadCrumb, refused.breadCrumb);
    const next = edits.slice(indexOf(edits, edit) + 1).find(mayBeNext);
    if (!next || !isOfSamePoint(refused, next)) return undefined;
    const both = withError(withValuesOf(next, refused), '');
    await this.briefcase.changeQueue((all) => replace(replace(all, next), refused, both));
    return both;
  }

  /**
   * A refused edit may be taken now, as what it lacked has been entered since. If it is the end of its record, that would
   * close out what has yet to go.
   */
  private async askForEnd(next: QueuedEditRecord, edits: readonly QueuedEditRecord[]) {
    const refused = edits[indexOf(edits, next)];
    if (!refused || !wasRefused(refused) || refused.isTroubled || this.isCorrected(refused)) return edits;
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
    if (edit.isReleased || edit.sentTo) return [];
    const before = edits.slice(0, indexOf(edits, edit)).filter((other) => this.failed.has(queuedAtOf(other)));
    // It may end the form, and what was refused there would become a record of its own.
    if (isAddition(edit))
      return before.filter(
        (other) => wasRefused(other) && !other.sentTo && isAddition(other) && isOfSameForm(other, edit),
      );
    const { properties } = recordToSend(edit);
    // A number, a time or a note closes nothing, and may be the correction. But a signature may, in any form.
    const isHarmless =
      isEditOfRow(edit) && !edit.isSigned && properties.every(({ format }) => format && format !== 'code-ref');
    const corrected = edits.filter((other) => this.failed.has(queuedAtOf(other)) && this.isCorrectedBy(edit, other));
    const isPassed = (other: QueuedEditRecord) =>
      corrected.includes(other) || (corrected.length > 0 && this.hasWaited(other));
    return (
      before
        .filter((other) => !isRenewedBy(other, edit))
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

/**
 * The names of the states that go last, as a "Done" that the user has set in what he corrects: it would close out what waits behind
 * that. But they may be a unit or a crew, and come too late behind another state or a "Finish".
 */
function lastStatesOf(edit: QueuedEditRecord, edits: readonly QueuedEditRecord[]) {
  const since = edits.slice(indexOf(edits, edit) + 1).filter((other) => isWithin(edit, other));
  // A report may have set a newer one.
  const lateStates = edit.lateStates?.filter((name) => newestWith(name, [edit, ...since]) === edit) ?? [];
  // A photo alone would pass for a "Finish" that asks for nothing.
  const isPicture = (other: QueuedEditRecord) =>
    other.isSigned === true || (recordToSend(other).properties.length === 0 && namesIn(other).length > 0);
  const isEnd = since.length > 0 && since.every((other) => isPicture(other) || endRankOf(other) < 3);
  return isEnd && namesIn(edit).some((name) => !lateStates.includes(name)) ? lateStates : [];
}

/** What is left of the edit goes behind all that waits for its record. */
function withLast(edits: readonly QueuedEditRecord[], edit: QueuedEditRecord) {
  const left = edits.filter((one) => queuedAtOf(one) === queuedAtOf(edit));
  const end = edits.findLastIndex((one) => isWithin(edit, one)) + 1;
  return [...replace(edits.slice(0, end), edit), ...left, ...edits.slice(end)];
}

/**
 * The server may take such an edit only whole, so what that would close out goes ahead. But what may close the record itself, such as
 * a "Finish" that asks for a remark, stays where it is, and so does another text of the same field.
 */
const isClosedOutBy = (mended: QueuedEditRecord, edit: QueuedEditRecord) =>
  !!mended.lateStates?.length &&
  errorOf(mended) === '' &&
  isHeldBack(edit) &&
  isEditOfRow(edit) &&
  isWithin(mended, edit) &&
  endRankOf(edit) === 0 &&
  !hasSameField(mended, withoutValues(edit, numbersIn(edit)));

/**
 * What was held back shows the wrong number of the refused one, too. Whoever corrects it there sends that "Done", say, which would
 * close out the rest of the refused one.
 */
function withCorrections(refused: QueuedEditRecord, others: readonly QueuedEditRecord[]) {
  // Its last try may have got no answer.
  if (!wasRefused(refused) && !refused.mayBeThere) return refused;
  const released = others.filter((one) => one.isReleased && errorOf(one) === '');
  return numbersIn(refused).reduce((edit, name) => {
    const newest = newestWith(name, [refused, ...others])!;
    const corrected = recordToSend(newest).properties.find((one) => one.name === name);
    return corrected && released.includes(newest) ? withValue(edit, name, corrected.value) : edit;
  }, refused);
}

const numbersIn = (edit: QueuedEditRecord) =>
  recordToSend(edit)
    .properties.filter((one) => isPlainValue(one) && (typeof one.value !== 'string' || isDated(one)))
    .map(({ name }) => name);

const HOUR_MILLIS = 3_600_000;

const isOfSamePoint = (refused: QueuedEditRecord, next: QueuedEditRecord) =>
  next.isPoint === true &&
  isOfKnown(next) &&
  pointKeyOf(recordToSend(next).id, next) === pointKeyOf(recordToSend(refused).id, refused) &&
  // After that it may be the reading of the next round, and the server may keep both.
  queuedAtOf(next) - queuedAtOf(refused) < HOUR_MILLIS &&
  (errorOf(next) === '' || isHeldBack(next)) &&
  // The pictures of a write lie in one place.
  (!next.largeProperties?.length || !refused.largeProperties?.some((name) => !next.largeProperties?.includes(name))) &&
  // The user wants this one sent without the refused.
  !next.isReleased &&
  ![refused, next].some((one) => one.sentTo ?? one.savedOnline?.length);

const isWaiting = (edit: QueuedEditRecord) => isHeldBack(edit) || errorOf(edit) === WAITS_FOR_ANOTHER;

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
