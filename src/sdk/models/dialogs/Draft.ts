import { Property } from '@/sdk/models/records/Property';
import { Record } from '@/sdk/models/records/Record';
import { RecordBuffer } from '@/sdk/models/records/RecordBuffer';
import type { RecordDef } from '@/sdk/models/records/RecordDef';
import { withAllProperties } from '@/sdk/models/records/withAllProperties';
import { LargeProperty } from '@/sdk/models/values/LargeProperty';
import { ObjectRef } from '@/sdk/models/values/ObjectRef';
import type { PropertyValue } from '@/sdk/models/values/PropertyValue';
import { TimeValue } from '@/sdk/models/values/TimeValue';
import type { DialogView } from '@/sdk/models/views/DialogView';
import { contentOf, isAlike } from './contentOf';

export const LONG_AGO = 60_000;
const A_WHILE_AGO = 10_000;
/** Times and hours are often rounded to it. */
const A_QUARTER_OF_AN_HOUR = 900_000;

/** A save or an action that has taken the edits along. */
interface Carrier {
  /** See `foreign`, right before it. */
  foreign: 'all' | 'texts' | 'none';
  moment: number;
  isSave: boolean;
  edits: readonly Property[];
  /** The edits of which the server had not heard before. Where a record holds one, it has taken them all. */
  news: readonly Property[];
  /** The edits that bring back a value after the server has heard of another. A record that was read before holds none. */
  returned: readonly Property[];
  /** The record before the first one of this round. */
  former: Record;
  /** The record before this one. */
  before: Record;
  /** When that was known to be right, by the clock. */
  seenAt: number;
  hasFailed: boolean;
  /** Whether it has ended the editing, as far as the form tells. So it does of a save without an answer. */
  hasEnded?: boolean;
  /** Since when only a read will show what it has made of the edits. */
  openSince?: number;
  /** It has been resumed in a dialog that it had opened, such as to find one of the values. */
  hasLedOn?: boolean;
  /** The record between its answer and the return from the dialog that it has opened. */
  meanwhile?: Record;
}

/**
 * An editor's record, and the one owner of its unsaved edits. One rule tells what becomes of them:
 *
 * **An answer never replaces what the user entered after its cause.** Whoever types on ends with what waiting for each
 * answer would bring.
 *
 * - Each entry is a new edit with a moment of its own, even of the same value.
 * - The cause of side effects is the edit that called for them, not their request, which leaves later. What they set has
 *   the moment of their cause, and so gives way to newer ones. A field that they close and change has no edit any more,
 *   whenever it was typed into.
 * - The cause of what a save or an action does is its request. A save ends the edits that it carried. An action leaves them
 *   unsaved, but if it calls for a reload, or if either gets no answer, the record then tells which values are its own
 *   (`settle`).
 * - A read shows what is stored, and ends no edit. "Cancel" ends them all, and so does another record. A new one stays the
 *   same when its first save gives it an id, also if it was saved in another part of the form.
 *
 * What ends against the user's will without having gone anywhere is kept until `takeLost`, so that it can be named.
 *
 * All models of one dialog share a draft, so an answer reaches the newest of them whichever one asked. Each answer makes
 * a new `buffer`, which lets observers of the reference see it.
 */
export class Draft {
  buffer = new RecordBuffer(new Record('', []));
  /** Counts the rounds of editing, which a save, "Cancel" and another record end. An answer to an earlier one is out of date. */
  round = 0;
  /** A save or an action may have ended the editing, and the dialog was not opened again since. */
  isFateOpen = false;
  /** Nothing is in doubt, but the next save must know first whether the editing has ended. */
  isModeDue = false;
  /** An action may have ended the editing, and the dialog was not opened again since. */
  mayHaveEnded = false;
  /** Something was done in a dialog that a save or an action of this round had opened, such as to find a value. It is no edit. */
  hasFound = false;
  /** Each entry and each request is a moment. */
  #now = 0;
  #moments = new WeakMap<Property, number>();
  #newestRead = 0;
  /** By the clock. */
  #readAt = 0;
  /** What the last save or action has taken along, and when it was answered. */
  #sent: readonly Property[] = [];
  #answeredAt = 0;
  #newestSideEffects = 0;
  /** When side effects were last asked for, until their answer has shown what the server's draft holds. */
  #sideEffectsDueSince = 0;
  /** What side effects have shown without making it an edit, with the moment of their request. */
  #workedOut = new Map<string, { property: Property; asked: number }>();
  /** What server and client have told each other in this round, the newest last. A server may keep a draft, and answer with any. */
  #heard = new Map<string, Set<PropertyValue>>();
  /** Those of them that the user may have seen. */
  #shown = new Map<string, Set<PropertyValue>>();
  /** What others have entered where the user was typing on in the former text, until he is told. */
  #newer: Property[] = [];
  /** The fields whose content may be the user's own, as that has begun to travel, or of which he has been told. */
  #knownContents = new Set<string>();
  /** Of these, the ones that hold a colleague's. */
  #foreignContents = new Set<string>();
  /** The same for what the last save or action has replaced, once an answer tells. */
  replaced?: Promise<readonly Property[]>;
  /** The record before the server was told of any edit of this round. It may give those back since, as if they were stored. */
  #untold?: Record;
  #carrier?: Carrier;
  /** The last one of this round. It may have opened another dialog, on which it depends what becomes of the edits. */
  #lastCarrier?: Carrier;
  /** The reload is the first read that is asked for after this moment. */
  #reloadDueSince?: number;
  /** What the last save has taken along, until the next read. That one may give a new record its id. */
  #saved?: readonly Property[];
  /** The ids that new records in other parts of the form have got, until the next read, and whether from a save. */
  #idsElsewhere = new Map<string, boolean>();
  /** What the record has held since the way back from dialogs that its actions had opened, and not before. */
  #found = new Map<string, Property>();
  /** When the user's own doing may have changed the record, until the next read. */
  #ownDoingAt?: number;
  /** When the user came back from a dialog that an action elsewhere in the form had opened, until the next read. */
  #visitedAt?: number;
  /** When the server's draft may have ended, until the next read. What an action had put there may be stored nowhere. */
  #endedAt?: number;
  /** What the record has held after an action. It may be stored, or only stand in the server's draft. */
  #taken = new WeakSet<Property>();
  /** The moments of the entries whose fields have closed since. */
  #shut = new Set<number>();
  #lost: Property[] = [];
  /** The server had been told of some of these. They may be stored, or have ended with its draft. */
  isLossUnsure = false;

  /** Until the record has been read again, nobody can tell. */
  get holdsFound() {
    const isReadDue = this.isReloadAwaited || this.#visitedAt !== undefined;
    return this.#found.size > 0 || (this.hasFound && isReadDue);
  }

  /** A colleague may have changed the record since. What he has entered would pass for what the next action does. */
  get isOutdated() {
    return this.buffer.edits.length > 0 && !this.isReloadAwaited && this.isReadLongAgo;
  }

  /** The same for the user, who is told afterwards what he has replaced. Nothing waits for the read that tells. */
  get mayHideNews() {
    return Date.now() - this.#readAt > A_WHILE_AGO;
  }

  private get isReadLongAgo() {
    return Date.now() - this.#readAt > LONG_AGO;
  }

  /** The record has been read since the last save or action was answered. */
  get isOutcomeRead() {
    return this.#newestRead > this.#answeredAt;
  }

  /** Whether the server may have made it of what the last save or action has taken along. */
  mayBeMade(now: Property) {
    return mayComeOf(
      this.#sent.find(({ name }) => name === now.name),
      now,
    );
  }

  get isReloadAwaited() {
    return this.#reloadDueSince !== undefined;
  }

  /** The last save or action got no answer, and no read has told yet what it has made of the edits. */
  get mayBeStored() {
    return this.#carrier?.hasFailed === true;
  }

  get isActedOn() {
    return this.#carrier?.isSave === false && this.#carrier.openSince === undefined;
  }

  get hasNewEntries() {
    const { moment = 0 } = this.#lastCarrier ?? {};
    return this.buffer.edits.some((edit) => !this.isUntil(moment, edit));
  }

  /** A save may have given the new record an id, which the next read tells. */
  get isIdDue() {
    return this.#saved !== undefined && this.buffer.record.isNew;
  }

  /** So may an action that has been answered, where the record then holds what that has taken. */
  get mayBeNamed() {
    return this.isIdDue || (this.#carrier?.openSince !== undefined && this.buffer.record.isNew);
  }

  enter({ name, value, format }: Property) {
    this.buffer.setValue(name, value, format);
    this.#moments.set(this.buffer.editAtName(name)!, ++this.#now);
  }

  /**
   * For the edits that an action has stored, or put into the server's draft, where the editing has gone on. What somebody has
   * stored in their place is newer: the result gives those that end with it.
   */
  beginReplacement() {
    const carrier = this.#lastCarrier;
    if (!carrier) return undefined;
    const { edits, record } = this.buffer;
    const isNew = (edit: Property) => !isAlike(edit, this.#untold?.propAtName(edit.name));
    const taken = edits.filter((edit) => this.isUntil(carrier.moment, edit) && isHeldBy(edit, record) && isNew(edit));
    if (taken.length === 0) return undefined;
    return (now: Record) => {
      if (!holdsOutcome(carrier, now, this.#endedAt !== undefined)) return [];
      const replaced = taken.filter((edit) => {
        const newer = now.propAtName(edit.name);
        return newer && !isAlike(newer, edit) && !this.hasHeard(newer);
      });
      const left = this.buffer.edits.filter((edit) => !replaced.includes(edit));
      this.buffer = new RecordBuffer(this.buffer.record, left);
      return replaced;
    };
  }

  /** The same entry, understood in another way. */
  readAs(edit: Property) {
    const moment = this.#moments.get(this.buffer.editAtName(edit.name)!)!;
    this.enter(edit);
    this.#moments.set(this.buffer.editAtName(edit.name)!, moment);
  }

  /** The edits, for a request. */
  tell() {
    const { edits, record } = this.buffer;
    this.#untold ??= record;
    this.hear(edits);
    return edits;
  }

  /** Whether an action has taken the edit, and the record still holds it. */
  isTaken(edit: Property) {
    return this.#taken.has(edit) && (edit.value instanceof LargeProperty || isHeldBy(edit, this.buffer.record));
  }

  /** Call it when the form was opened again, and has closed these fields. */
  noteShut(isShut: (name: string) => boolean) {
    for (const edit of this.buffer.edits) if (isShut(edit.name)) this.#shut.add(this.#moments.get(edit)!);
  }

  /**
   * Call it after a refusal: a server may refuse what was entered in such a field each time, with all the rest, and nobody can
   * empty it. What the record shows is left out for as long as it does.
   */
  loseShut(isClosed: (name: string) => boolean) {
    const { edits, record } = this.buffer;
    const shut = edits.filter((edit) => this.#shut.has(this.#moments.get(edit)!) && isClosed(edit.name));
    for (const edit of shut) if (isHeldBy(edit, record)) this.#taken.add(edit);
    const lost = shut.filter((edit) => !this.#taken.has(edit));
    this.#lost.push(...lost);
    this.buffer = new RecordBuffer(
      record,
      edits.filter((edit) => !lost.includes(edit)),
    );
  }

  /** What was entered after this edit. What side effects have set has the moment of their cause. */
  editsSince(edit: Property) {
    const moment = this.#moments.get(edit)!;
    return this.buffer.edits.filter((each) => !this.isUntil(moment, each));
  }

  /** Whether a save that is under way has taken the edit along. */
  isBeingSaved(name: string) {
    const edit = this.buffer.editAtName(name);
    const carrier = this.#carrier;
    return edit && carrier?.isSave && carrier.openSince === undefined ? this.isUntil(carrier.moment, edit) : false;
  }

  /**
   * Call it when the form was opened again. Once another request may have ended the editing, its end no longer tells of the
   * last save.
   */
  noteEnd(hasEnded: boolean) {
    if (hasEnded) this.#endedAt = this.#now;
    if (this.#carrier?.hasFailed) this.#carrier.hasEnded ??= hasEnded;
  }

  /** A save or an action may have led to another record, or has got no answer. */
  awaitReload(mayHaveEnded = false) {
    this.#reloadDueSince = this.#now;
    if (mayHaveEnded) this.#endedAt = this.#now;
    if (!this.#carrier || this.#carrier.openSince !== undefined) return;
    this.#carrier.openSince = this.#now;
    if (this.#carrier.isSave) this.#saved = this.#carrier.edits;
  }

  /** A new record in another part has got this id. If the one here turns out to have it too, they are the same. */
  noteNewId(id: string, taken?: readonly Property[]) {
    if (!this.buffer.record.isNew) return;
    this.#idsElsewhere.set(id, !taken);
    if (taken) this.hear(taken);
  }

  /** Unless another part's save or action has given the new record this id. */
  wouldLoseEdits(record: Record) {
    return this.buffer.edits.length > 0 && this.buffer.record.isNew && !this.mayBeNamed && this.isAnother(record);
  }

  /**
   * A dialog that the last save or action had opened has ended. What was done there is its doing. Only while the record is
   * being edited, the server may keep it in a draft.
   */
  resumeCarrier(isBeingEdited: boolean) {
    if (!this.#lastCarrier) return;
    this.#carrier ??= { ...this.#lastCarrier, openSince: undefined };
    this.#carrier.hasLedOn = true;
    this.hasFound ||= isBeingEdited;
    this.isFateOpen = true;
    this.awaitReload();
  }

  /** An action of the form around it or beside it, such as "Find customer", may have left a value in this record's draft. */
  noteVisit() {
    // A first read would bring nothing but news.
    if (this.buffer.record.properties.length === 0) return;
    this.hasFound = true;
    this.#visitedAt = this.#now;
  }

  /** The result notes what the record holds while a dialog is open that the last action has opened. No edit ends. */
  beginComparison() {
    const carrier = this.#lastCarrier;
    return (record: Record) => {
      if (carrier && !this.#carrier) carrier.meanwhile = record;
    };
  }

  /** The save of a line, say, may have set the state, the times and the prices of its order. */
  noteOwnDoing() {
    this.#ownDoingAt = this.#now;
  }

  /** The result takes the record that was read, unless a newer read was quicker, and tells if a save has given it its id. */
  beginRead() {
    const asked = ++this.#now;
    const askedAt = Date.now();
    return (record: Record, recordDef: RecordDef, isReadMode = false) => {
      if (asked < this.#newestRead) return { isNamed: false };
      const isSaved = this.isIdDue && !record.isNew && (isReadMode || this.holdsSaved(record));
      const isNowStored = this.isNowStored(record, recordDef);
      const isNamed = isSaved || (isNowStored && !record.isNew && this.hasArrived(record));
      const taken = isSaved ? undefined : this.#lastCarrier?.edits;
      if (this.isAnother(record) && !isNowStored) this.lose(record, isReadMode);
      this.#saved = undefined;
      this.#idsElsewhere.clear();
      if ((this.#reloadDueSince ?? asked) < asked) this.#reloadDueSince = undefined;
      if ((this.#visitedAt ?? asked) < asked) {
        this.#visitedAt = undefined;
        if (!isReadMode) this.noteFound(record, recordDef);
      }
      const carrier = this.#carrier;
      const look = this.beginLook();
      this.#newestRead = asked;
      this.#readAt = askedAt;
      if ((carrier?.openSince ?? asked) < asked) this.settle(record, recordDef, isReadMode);
      else if (!this.#carrier) this.beginReplacement()?.(record);
      if ((this.#endedAt ?? asked) < asked) this.#endedAt = undefined;
      if ((this.#ownDoingAt ?? asked) < asked) this.#ownDoingAt = undefined;
      // What a save or an action that is under way has set would pass for what was there before.
      if (!this.#carrier) {
        // What the user's own action has set is no news. A save that was not taken has set nothing.
        if (!carrier || (carrier.isSave && carrier.hasEnded === false))
          this.#newer.push(...look(record).filter(({ name }) => this.buffer.editAtName(name)));
        if (!carrier) this.noteNewer(this.findContents(record));
        this.hear(record.properties);
        if (this.#lastCarrier && this.#lastCarrier.moment < asked) this.#lastCarrier.meanwhile = record;
      }
      const newer = [...this.#workedOut.values()]
        .filter((shown) => shown.asked > asked)
        .map(({ property }) => property);
      this.buffer = new RecordBuffer(record.withProperties(newer), this.buffer.edits);
      return { isNamed, taken };
    };
  }

  /** The result takes what the server worked out after an edit of `name`. */
  beginSideEffects(name: string, formerDef: RecordDef) {
    const asked = (this.#sideEffectsDueSince = ++this.#now);
    const causing = this.buffer.editAtName(name);
    const cause = causing ? this.#moments.get(causing)! : asked;
    const sent = new RecordBuffer(this.buffer.record, this.buffer.edits);
    return (answer: Record, recordDef: RecordDef) => {
      if (asked < this.#newestSideEffects) return false;
      this.#newestSideEffects = asked;
      if (this.#sideEffectsDueSince <= asked) this.#sideEffectsDueSince = 0;
      this.hear(answer.properties);
      // A field that has come with them is still empty where nothing has taken the edits.
      const added = answer.properties.filter((property) => !formerDef.propDefAtName(property.name));
      this.hear(added.map((property) => new Property(property.name, null)));
      const shown: Property[] = [];
      const edits = new Map(this.buffer.edits.map((each) => [each.name, each]));
      for (const property of answer.properties) {
        const { name } = property;
        const edit = edits.get(name);
        const definition = recordDef.propDefAtName(name);
        // The server does not echo these, so its answer says nothing about the edit.
        const isWithheld = definition?.isLargePropertyType || definition?.isPasswordType;
        if (edit && isWithheld) continue;
        const saysNothingNew = property.equals(edit) || property.equals(sent.editAtName(name));
        if (edit && !definition?.isWritable) {
          const asSent = formerDef.propDefAtName(name)?.isWritable ? sent.editAtName(name) : edit;
          const left = property.equals(sent.propAtName(name)) ? asSent : undefined;
          if (left) edits.set(name, left);
          else if (edits.delete(name)) shown.push(property);
        } else if (edit && (saysNothingNew || !this.isUntil(cause, edit))) continue;
        else if (edit || (!isWithheld && definition?.isWritable && !property.equals(this.buffer.propAtName(name)))) {
          edits.set(name, property);
          this.#moments.set(property, cause);
        } else shown.push(property);
      }
      for (const property of shown) this.#workedOut.set(property.name, { property, asked });
      const record = withAllProperties(this.buffer.record.withProperties(shown), recordDef);
      this.buffer = new RecordBuffer(record, [...edits.values()]);
      return true;
    };
  }

  /** A save or an action takes the edits along. */
  carry(isSave: boolean) {
    // The content of a large value travels ahead.
    const news = this.buffer.edits.filter((edit) => !(edit.value instanceof LargeProperty || this.hasHeard(edit)));
    const returned = this.buffer.edits.filter((edit) => this.hasHeard(edit) && !this.hasHeardLast(edit));
    const former = this.#lastCarrier?.former ?? this.buffer.record;
    const { foreign } = this;
    const edits = (this.#sent = this.tell());
    const carrier: Carrier = {
      moment: ++this.#now,
      foreign,
      isSave,
      edits,
      news,
      returned,
      former,
      before: this.buffer.record,
      seenAt: this.isReadLongAgo ? this.#readAt : Date.now(),
      hasFailed: false,
    };
    this.#carrier = this.#lastCarrier = carrier;
    const { round } = this;
    return {
      /** What was entered meanwhile goes on into the next round. */
      succeed: () => {
        // Another record may have come meanwhile.
        if (!isSave || round !== this.round) return;
        const late = this.buffer.edits.filter((edit) => !this.isUntil(carrier.moment, edit));
        this.endRound(this.buffer.record.withProperties(edits), late);
        this.#saved = edits;
      },
      end: (hasFailed: boolean, isRefused = false) => {
        if (!isRefused) this.#answeredAt = this.#now;
        carrier.hasFailed = hasFailed;
        if (carrier.openSince === undefined && this.#carrier === carrier) this.#carrier = undefined;
      },
    };
  }

  /** The user gives up the edits. */
  discard() {
    const untold = this.#untold;
    this.endRound(this.buffer.record);
    // What the record shows of the server's draft has ended. Until the next read, this stands there again.
    this.hear(untold?.properties ?? []);
  }

  /**
   * The edits end against the user's will. An action may have stored a new record, which then comes with them as `next`. What
   * that holds of them may only stand in the server's draft: where the editing goes on, it stays unsaved.
   */
  lose(next?: Record, isReadMode = true) {
    const carrier = this.#carrier && this.hasGoneWith(this.#carrier, next) ? this.#carrier : undefined;
    const stored = this.buffer.record.isNew ? next : undefined;
    const hasGone = (edit: Property) =>
      carrier !== undefined && this.isUntil(carrier.moment, edit) && !this.isLeftBy(carrier, edit, stored);
    const ended = this.buffer.edits.filter((edit) => !hasGone(edit));
    const lost = ended.filter((edit) => !isKeptBy(edit, stored));
    const { moment = 0 } = this.#lastCarrier ?? {};
    this.isLossUnsure ||= lost.some((edit) => this.isUntil(moment, edit) || this.hasHeard(edit));
    this.#lost.push(...lost);
    const isDrafted = (edit: Property) => !isReadMode && isHeldBy(edit, stored) && contentOf(edit) !== '';
    this.endRound(this.buffer.record, ended.filter(isDrafted));
  }

  /**
   * What was found is no edit, but ends with the server's draft, unless that was this record's, which has just been saved. A
   * closed field may refer to a customer who was found, but its other values are mostly stored, such as the day and the text
   * of the last entry since hours were booked there.
   */
  loseFound({ recordDef, view }: { recordDef: RecordDef; view: DialogView }, ended?: Record) {
    const record = ended?.id === this.buffer.record.id ? ended : undefined;
    const mayBeFound = ({ name, value }: Property) =>
      recordDef.propDefAtName(name)?.isWritable || (view.getLabelForProperty(name) && value instanceof ObjectRef);
    const isLost = (found: Property) =>
      mayBeFound(found) && !this.buffer.editAtName(found.name) && !isHeldBy(found, record);
    this.#lost.push(...[...this.#found.values()].filter(isLost));
    this.#found.clear();
  }

  takeLost() {
    this.isLossUnsure = false;
    return this.#lost.splice(0);
  }

  private endRound(record: Record, edits?: readonly Property[]) {
    this.round++;
    this.hasFound = false;
    this.#found.clear();
    this.#visitedAt = undefined;
    this.#workedOut.clear();
    this.#heard.clear();
    this.#shown.clear();
    this.#newer = [];
    this.#knownContents.clear();
    this.#foreignContents.clear();
    this.hear(record.properties);
    this.#carrier = this.#lastCarrier = this.#untold = undefined;
    this.#sideEffectsDueSince = 0;
    this.buffer = new RecordBuffer(record, edits);
  }

  /**
   * Whether a save or an action has taken its edits along to where the record or the dialog has gone. Once it is answered,
   * only a read tells, unless the action itself has led on to the next record, or to the next step in the same form. So has
   * the "Yes" in a dialog that either has opened.
   */
  private hasGoneWith({ hasFailed, openSince, isSave, hasLedOn }: Carrier, next?: Record) {
    const mayHaveLedOn = next ? !isSave || hasLedOn : this.isFateOpen && !isSave && !hasLedOn;
    return !hasFailed && (openSince === undefined || mayHaveLedOn);
  }

  /**
   * A new record may have been stored before. An action then leads nowhere, and may have taken none of the edits: their fields
   * hold what was known before. Of a password nobody can tell.
   */
  private isLeftBy({ openSince, news }: Carrier, edit: Property, stored?: Record) {
    const since = [...news, edit].filter(({ format }) => format !== 'password');
    if (!stored || openSince === undefined || since.length === 0) return false;
    return since.every((each) => {
      // Its content travels ahead, and may stand in the server's draft whatever the action has made of the others.
      if (each.value instanceof LargeProperty && since.length > 1) return true;
      const now = stored.propAtName(each.name) ?? new Property(each.name, null);
      return this.hasHeard(now) && !isAlike(each, now);
    });
  }

  private isAnother({ id }: Record) {
    const former = this.buffer.record;
    if (id === former.id || former.properties.length === 0) return false;
    return !(former.isNew && (this.isIdDue || this.#idsElsewhere.get(id)));
  }

  /**
   * An action, a dialog that it has opened, or the save of a list beside it may have given the new record its id. No field
   * then holds anything unheard of. An action that calls for a reload may also have led on to another record: what it has
   * taken along tells.
   */
  private isNowStored(record: Record, recordDef: RecordDef) {
    const fields = record.properties.filter(({ name }) => recordDef.propDefAtName(name)?.isWritable);
    if (!this.buffer.record.isNew || fields.length === 0) return false;
    const mayBeAnother = this.isReloadAwaited && !this.#carrier?.hasLedOn && !this.#idsElsewhere.has(record.id);
    return (!mayBeAnother || this.hasArrived(record)) && fields.every((field) => this.hasHeard(field));
  }

  /** Whether the record holds all that the last action has taken along. */
  private hasArrived(record: Record) {
    const carried = (this.#lastCarrier?.edits ?? []).filter(({ value }) => !(value instanceof LargeProperty));
    // A server that keeps a draft gives what was entered since in place of that.
    const isShown = (edit: Property) =>
      [edit, this.buffer.editAtName(edit.name) ?? edit].some((entry) => isHeldBy(entry, record));
    return carried.length > 0 && carried.every(isShown);
  }

  /** The save may also have led on to another record. By one value that it has taken along, its own is known. */
  private holdsSaved(record: Record) {
    const saved = this.#saved ?? [];
    return saved.length === 0 || saved.some((edit) => isAlike(edit, record.propAtName(edit.name)));
  }

  private isUntil(moment: number, edit: Property) {
    return this.#moments.get(edit)! <= moment;
  }

  /** What may have been found in another dialog, such as a customer for a closed field. But hours change its total. */
  private noteFound(record: Record, recordDef: RecordDef) {
    for (const property of record.properties) {
      const definition = recordDef.propDefAtName(property.name);
      const mayBeFound = definition?.isWritable || definition?.isNumericType === false;
      const isNew = !isAlike(property, this.buffer.record.propAtName(property.name));
      if (mayBeFound && isNew) this.#found.set(property.name, property);
    }
  }

  /** A reload shows what a save or an action has made of the edits that it carried. */
  private settle(record: Record, recordDef: RecordDef, isReadMode: boolean) {
    const carrier = this.#carrier;
    this.#carrier = undefined;
    if (!carrier) return;
    // Before "Edit" there is no draft: what was done in another dialog is stored.
    if (carrier.hasLedOn && !carrier.isSave && !isReadMode) this.noteFound(record, recordDef);
    const isSaved = carrier.isSave && (!carrier.hasFailed || carrier.hasEnded === true);
    // While the editing goes on, a save has stored nothing, and what was found in another dialog concerns no other edit. A
    // value that the record holds says nothing of the others then.
    const isEachAlone = !isReadMode && (carrier.isSave || carrier.hasLedOn);
    const isOther = ({ name }: Property) => !carrier.edits.some((edit) => edit.name === name);
    const isMoved = (edit: Property, isAlone = false) =>
      record.properties.filter(isOther).some((one) => {
        if (typeof one.value !== 'string') return false;
        const [before, now, words] = [wordsOf(carrier.before.propAtName(one.name)), wordsOf(one), wordsOf(edit)];
        // A log keeps what it held, maybe the same comment.
        if (before.trim() && now.includes(before.trim())) return now.replace(before, ' ').includes(words);
        // One that is cut, or holds the last comment only, does not. But what the user has found may have the same words, and so
        // may a name or state that the action has set.
        const isShortLine = words.trim().split(' ').length < 3 && !recordDef.propDefAtName(one.name)?.isTextBlock;
        return now.includes(words) && !before.includes(words) && !(isAlone && (isEachAlone || isShortLine));
      });
    // A comment has been added to a log. The next press would add it once more. It says nothing of the other edits.
    const isLogged = (edit: Property) =>
      !carrier.isSave &&
      typeof edit.value === 'string' &&
      /\p{L}/u.test(edit.value) &&
      contentOf(record.propAtName(edit.name)) === '' &&
      isMoved(edit, true);
    const isHeld = (edit: Property) => isAlike(edit, record.propAtName(edit.name));
    const hasTakenAll = !isEachAlone && carrier.news.some(isHeld);
    const isWithheld = ({ name, value }: Property) =>
      value instanceof LargeProperty || recordDef.propDefAtName(name)?.isPasswordType === true;
    // A record that had no photo, and now has one, tells so much of it.
    const isNewlyHeld = (edit: Property, shown = record) =>
      isAlike(edit, shown.propAtName(edit.name)) && !isAlike(edit, carrier.former.propAtName(edit.name));
    // An action takes all edits or none. Where one of them was left as it had stood before, a colleague has changed the others.
    const hasTakenNone = (shown: Record) => {
      // Side effects may have told the server's draft of those that it holds.
      const told = carrier.edits.some((edit) => isNewlyHeld(edit, shown)) ? carrier.news : carrier.edits;
      return told.some((edit) => {
        const former = carrier.former.propAtName(edit.name);
        const isLeft = isAlike(shown.propAtName(edit.name) ?? new Property(edit.name, null), former);
        return isLeft && !isWithheld(edit) && !isAlike(edit, former) && !isLogged(edit);
      });
    };
    // An action that has taken none may itself have entered one of the values, such as a state. A typed text is then missing as
    // before. But one for a new record may have been added to a list elsewhere, and any other to a log in the record.
    const isMissing = (edit: Property) =>
      !(carrier.isSave || carrier.former.isNew || isWithheld(edit) || isKeptBy(edit, record) || isMoved(edit)) &&
      typeof edit.value === 'string' &&
      edit.value !== '' &&
      contentOf(record.propAtName(edit.name)) === contentOf(carrier.before.propAtName(edit.name));
    const isCarriersOwn = (edit: Property) => {
      const now = record.propAtName(edit.name) ?? new Property(edit.name, null);
      if (recordDef.propDefAtName(edit.name)?.isPasswordType || !this.isUntil(carrier.moment, edit)) return false;
      if (isAlike(now, edit)) return false;
      if (isLogged(edit)) return true;
      if (hasTakenAll || carrier.isSave) return hasTakenAll && (isReadMode || !isMissing(edit));
      const { meanwhile } = carrier;
      const isCompleted = goesOnIn(edit, now);
      // An earlier action has taken it, as the last read showed. So this one has replaced it, maybe by what had stood there.
      const wasTaken = isNewlyHeld(edit, this.buffer.record) && !carrier.returned.includes(edit);
      if (!carrier.hasLedOn && wasTaken) return true;
      if (!carrier.hasLedOn) return !hasTakenNone(record) && !this.hasHeard(now);
      if (!meanwhile) return (isCompleted || !hasTakenNone(record)) && !this.hasHeard(now);
      // Hours that were booked in the other dialog may have changed a state, too. What was typed gives way only if the action
      // had taken it along, or if it goes on in what was found: "Bro" in "Brown", and an emptied field in anything.
      const before = meanwhile.propAtName(edit.name) ?? new Property(edit.name, null);
      const isOwn = isOfAction(carrier, edit, meanwhile) && !hasTakenNone(meanwhile) && !this.hasHeard(before);
      const hasTaken = isReadMode || isOwn || isKeptBy(edit, meanwhile);
      // Whoever scans a number may find the one that had stood there before.
      return isAlike(now, before) ? hasTaken && !this.hasHeard(now) : hasTaken || isCompleted;
    };
    const { edits } = this.buffer;
    const carried = edits.filter((edit) => this.isUntil(carrier.moment, edit));
    const shown = carried.filter((edit) => !isWithheld(edit));
    // Once the editing has ended, the record shows what is stored. A photo or a password has gone the way of the others.
    const hasStoredAll =
      isSaved || hasTakenAll || (shown.length > 0 && shown.every((edit) => isHeldBy(edit, record) || isLogged(edit)));
    const isStored = (edit: Property) =>
      (hasStoredAll && !isMissing(edit)) || isHeldBy(edit, record) || isNewlyHeld(edit);
    // The editing may have been opened again since, before any read told what has become of the save.
    const hasEnded = isReadMode || (isSaved && carrier.hasFailed);
    const taken = carried.filter(isStored);
    const stored = hasEnded ? taken : [];
    if (!carrier.isSave) for (const edit of taken) this.#taken.add(edit);
    const ended = edits.filter(isCarriersOwn);
    // The action may never have arrived, or the values may be those of somebody who was there minutes before or after it. On the
    // way back from another dialog, what was found there tells, if the record was read before.
    const isUnsure =
      carrier.hasFailed || (carrier.hasLedOn ? !carrier.meanwhile : Date.now() - carrier.seenAt > LONG_AGO);
    const isFound = (edit: Property) => carrier.hasLedOn && goesOnIn(edit, record.propAtName(edit.name));
    const isInDoubt = (edit: Property) =>
      hasTakenAll ? isMissing(edit) : isUnsure && !(isKeptBy(edit, record) || isFound(edit) || isLogged(edit));
    const unsure = ended.filter(isInDoubt);
    this.isLossUnsure ||= unsure.length > 0;
    this.#lost.push(...unsure);
    this.buffer = new RecordBuffer(
      this.buffer.record,
      edits.filter((edit) => !(ended.includes(edit) || stored.includes(edit))),
    );
  }

  /** The record right before a request leaves. */
  see(record: Record) {
    if (this.#carrier) {
      this.#carrier.seenAt = Date.now();
      // What others have entered alike tells nothing of the request.
      this.#carrier.news = this.#carrier.news.filter((edit) => !isHeldBy(edit, record));
    }
    this.#newer.push(...this.beginLook()(record));
    this.hear(record.properties, [this.#heard]);
  }

  /**
   * Call it after a refusal, or an action that has changed nothing: nothing is replaced yet, and the user hears of it before he
   * tries again.
   */
  async keepReplaced() {
    const { replaced, round } = this;
    const carrier = this.#lastCarrier;
    // Nor has it set anything that the next read could show.
    if (carrier && carrier.foreign !== 'none') carrier.meanwhile = carrier.before;
    this.replaced = undefined;
    const texts = (await replaced) ?? [];
    if (round !== this.round) return;
    this.#newer.push(...texts);
    this.hear(texts);
  }

  /** What the edits would replace, though the user has not seen it. Some may be `known` from elsewhere. It is told once. */
  takeNewer(known: readonly Property[]) {
    const newer = new Map([...known, ...this.#newer].map((one) => [one.name, one]));
    this.#newer = [];
    const told = [...newer.values()].filter(({ name }) => {
      const edit = this.buffer.editAtName(name);
      return edit && !this.hasMadeWay(edit);
    });
    this.hear(told, [this.#shown]);
    return told;
  }

  /** The edits of photos, say, for fields that have been empty as far as the user knows. */
  get firstContents() {
    return this.newContents.filter(({ name }) => contentOf(this.buffer.record.propAtName(name)) === '');
  }

  /** Those for fields that have had a content. */
  get nextContents() {
    return this.newContents.filter((edit) => !this.firstContents.includes(edit));
  }

  private get newContents() {
    return this.buffer.edits.filter(
      ({ name, value }) => value instanceof LargeProperty && !this.#knownContents.has(name),
    );
  }

  /** Those that would replace what others have put there since. Each is found once. */
  findContents(record: Record) {
    const found = this.firstContents.filter(({ name }) => contentOf(record.propAtName(name)) !== '');
    for (const { name } of found) {
      this.#knownContents.add(name);
      this.#foreignContents.add(name);
    }
    return found.filter((edit) => contentOf(edit) !== '');
  }

  /** The user is told of these. Whoever removes a photo then, and not his own, means the one that is there. */
  noteContents(found: readonly Property[]) {
    for (const edit of found) {
      this.#knownContents.add(edit.name);
      if (contentOf(edit) !== '') this.#foreignContents.add(edit.name);
    }
    return found;
  }

  /** The user has removed his own again. That must not delete the one that he has made way for, and has not seen. */
  hasMadeWay(edit: Property) {
    return this.#foreignContents.has(edit.name) && contentOf(edit) === '';
  }

  noteUpload(edits: readonly Property[]) {
    for (const { name } of edits) {
      this.#knownContents.add(name);
      this.#foreignContents.delete(name);
    }
  }

  noteNewer(newer: readonly Property[]) {
    this.#newer.push(...newer);
  }

  /** The result gives what a record holds in place of what the user knew of, and his edits would replace. */
  beginLook() {
    const foreign = this.#carrier ? this.#carrier.foreign : this.foreign;
    const { edits, record } = this.buffer;
    const heardAt = (name: string) => [...(this.#shown.get(name) ?? [])].map((value) => new Property(name, value));
    const known = new Map(edits.map(({ name }) => [name, heardAt(name)]));
    const readAt = this.#readAt;
    const { isOutcomeRead } = this;
    const hasOnlyTexts = foreign === 'texts' || this.#ownDoingAt !== undefined || !isOutcomeRead;
    return ({ properties }: Record) =>
      properties.filter((now) => {
        const edit = edits.find(({ name }) => name === now.name);
        const heard = known.get(now.name) ?? [];
        if (foreign === 'none' || (hasOnlyTexts && typeof now.value !== 'string')) return false;
        if (!isOutcomeRead && this.mayBeMade(now)) return false;
        if (hasMovedOn(record.propAtName(now.name), now, readAt)) return false;
        return edit && heard.length > 0 && wouldReplace(edit, now, heard);
      });
  }

  /**
   * The kinds of values that only others can have entered in the record. While side effects are being worked out, the server's
   * draft may show numbers, dates and codes that follow from the edits. After an action it may show anything, until a read has
   * shown that. What changes later is somebody else's again.
   */
  private get foreign(): Carrier['foreign'] {
    const { edits = [], meanwhile } = this.#lastCarrier ?? {};
    if (edits.length > 0 && !meanwhile) return 'none';
    return this.#sideEffectsDueSince > 0 ? 'texts' : 'all';
  }

  /** Server and client have told each other these. Who has entered them does not matter. */
  private hear(properties: readonly Property[], kept = [this.#heard, this.#shown]) {
    for (const property of properties)
      for (const heard of kept) {
        const values = heard.get(property.name) ?? new Set();
        const content = contentOf(property);
        values.delete(content);
        heard.set(property.name, values.add(content));
      }
  }

  private hasHeard(property: Property) {
    return this.#heard.get(property.name)?.has(contentOf(property)) ?? false;
  }

  private hasHeardLast(property: Property) {
    return [...(this.#heard.get(property.name) ?? [])].at(-1) === contentOf(property);
  }
}

/** Of a large value nobody can tell. */
const isHeldBy = (edit: Property, record?: Record) =>
  record !== undefined && !(edit.value instanceof LargeProperty) && isAlike(edit, record.propAtName(edit.name));

/**
 * The server's draft may have ended with another part of the form. What an action had put there is stored nowhere then, and
 * shows as before. Where the form tells of such an end, something of it must be left.
 */
function holdsOutcome({ edits, former, before, meanwhile = before }: Carrier, record: Record, mayHaveEnded: boolean) {
  // A state that the next action has moved on is not what it was before either.
  const isOwn = ({ name }: Property) => !edits.some((edit) => edit.name === name);
  const isLeft = (shown: Property) =>
    !isAlike(shown, former.propAtName(shown.name)) && (isHeldBy(shown, record) || isOwn(shown));
  const hasFallenBack = (shown: Property) =>
    [former, before].some((earlier) => {
      const property = earlier.propAtName(shown.name) ?? new Property(shown.name, null);
      return !isAlike(shown, property) && isHeldBy(property, record);
    });
  return !meanwhile.properties.some(hasFallenBack) && (!mayHaveEnded || meanwhile.properties.some(isLeft));
}

/** The server may have brought a text into capitals. */
const isKeptBy = (edit: Property, record?: Record) =>
  isHeldBy(edit, record) ||
  (typeof edit.value === 'string' &&
    lettersOf(edit) !== '' &&
    lettersOf(edit) === lettersOf(record?.propAtName(edit.name)));

/** Whether somebody has entered what the user, who knows of the other values, would replace. A text may go on in the edit. */
export function wouldReplace(edit: Property, now: Property, known: readonly Property[]) {
  const isText = typeof now.value === 'string';
  const look = isText ? lettersOf : contentOf;
  const isEmpty = look(now) === '' || now.value === false;
  if (isEmpty || now.value instanceof LargeProperty || now.format === 'password') return false;
  return ![...known, edit].some((one) => look(one) === look(now)) && !(isText && wordsOf(edit).includes(wordsOf(now)));
}

/**
 * Whether a server may have made it of the edit: a longer text, a rounded number, or a time without seconds. The read beside a
 * save may be answered after it.
 */
export function mayComeOf(edit: Property | undefined, now: Property) {
  if (typeof now.value === 'string') return wordsOf(now).includes(wordsOf(edit));
  const [from, to] = [contentOf(edit), contentOf(now)];
  if (now.value instanceof Date) return String(from).slice(0, -3) === String(to).slice(0, -3);
  if (typeof from !== 'number' || typeof to !== 'number') return false;
  const step = now.value instanceof TimeValue ? 60_000 : 10 ** -(String(to).split('.')[1] ?? '').length;
  return Math.abs(from - to) < step;
}

/** Whether time alone may have done it, as where a form suggests the time of now, or the hours since a job has begun. */
export function hasMovedOn(from: Property | undefined, { value }: Property, since: number) {
  const step = millisOf(value) - millisOf(from?.value);
  return step > 0 && Math.abs(Date.now() - since - step) < A_QUARTER_OF_AN_HOUR;
}

function millisOf(value: PropertyValue) {
  if (typeof value === 'number') return value * 3_600_000;
  const date = value instanceof TimeValue ? value.toDateValue() : value;
  return date instanceof Date ? date.getTime() : NaN;
}

/** "Bro" in "Brown", and an emptied field in anything. */
const goesOnIn = (edit: Property, now?: Property) =>
  (typeof edit.value === 'string' || contentOf(edit) === '') && lettersOf(now).includes(lettersOf(edit));

/** Whether the action has entered what the record held before anything was found. Else a colleague has. */
function isOfAction({ news, edits, former }: Carrier, edit: Property, record: Record) {
  const entered = record.propAtName(edit.name);
  // States, times and prices are what actions enter. A text may well be a colleague's.
  if (typeof (entered?.value ?? edit.value) !== 'string' || lettersOf(edit) === lettersOf(entered)) return true;
  // Of what side effects have told before, the others say nothing of a newer entry.
  const others = news.includes(edit) ? news : edits;
  return others.some((each) => isHeldBy(each, record) && !isAlike(each, former.propAtName(each.name)));
}

/** What a server leaves as it is when it brings a text into another form, such as capitals. */
export const lettersOf = (property?: Property) =>
  String(contentOf(property))
    .toUpperCase()
    .replace(/[^\p{L}\p{N}]/gu, '');

/** "A1" is no part of "A12". */
const wordsOf = (property?: Property) =>
  ` ${String(contentOf(property))
    .toUpperCase()
    .replace(/[^\p{L}\p{N}]+/gu, ' ')
    .trim()} `;
