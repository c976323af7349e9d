import type { Property } from '@/sdk/models/records/Property';
import { Record } from '@/sdk/models/records/Record';
import { RecordBuffer } from '@/sdk/models/records/RecordBuffer';
import type { RecordDef } from '@/sdk/models/records/RecordDef';
import { withAllProperties } from '@/sdk/models/records/withAllProperties';
import { LargeProperty } from '@/sdk/models/values/LargeProperty';

/** The edits that an action has taken along, and the record that they were laid over. */
interface Carried {
  edits: readonly Property[];
  record: Record;
  /** Only a reload will show what the action has made of them. */
  isFateOpen?: boolean;
}

/**
 * An editor's record, and the one owner of its unsaved edits.
 *
 * - An edit **begins** when the user enters a value, or when side effects change a property that can be saved.
 * - It **belongs** to one property of one record, in one round of editing. A save or "Cancel" ends the round.
 * - It **changes** with what the user enters next, and with side effects that were asked for after it. One that side
 *   effects have made gives way to all newer side effects, and never to older ones. A read changes no edit.
 * - It **ends** with a save that carried it, with "Cancel", and with its dialog. It ends when another record comes. And
 *   it ends when an action that carried it calls for a reload, or gets no answer, and the record then holds neither the
 *   value from before nor the one that was sent: that is the action's own. Where the record holds the one from before,
 *   the server has not taken the edit, and it stays.
 *
 * What ends against the user's will without having gone anywhere is kept until `takeLost`, so that it can be named.
 *
 * All models of one dialog share a draft, so an answer reaches the newest of them whichever one asked. Each answer makes
 * a new `buffer`, which lets observers of the reference see it.
 */
export class Draft {
  buffer = new RecordBuffer(new Record('', []));
  /** Counts the rounds of editing. An answer that was asked for in an earlier one is out of date. */
  round = 0;
  #asked = { read: 0, sideEffects: 0 };
  #applied = { read: 0, sideEffects: 0 };
  /** What side effects have shown without making it an edit, with the number of reads that were asked for before them. */
  #workedOut = new Map<string, { property: Property; reads: number }>();
  /** Which request for side effects has made an edit. */
  #madeBy = new WeakMap<Property, number>();
  #carried?: Carried;
  /** How many reads had been asked for when `awaitReload` was called. The next one brings the reload. */
  #readsBeforeReload?: number;
  /** A new record gets its id from its first save, and stays the same record. */
  #isIdDue = false;
  #lost: Property[] = [];

  get isReloadAwaited() {
    return this.#readsBeforeReload !== undefined;
  }

  /** An action of the form has called for it, or has got no answer. */
  awaitReload() {
    this.#readsBeforeReload = this.#asked.read;
    if (this.#carried) this.#carried.isFateOpen = true;
  }

  /** The result takes the record that was read, unless a newer read was quicker. */
  beginRead() {
    const isNewest = this.takeTurn('read');
    const turn = this.#asked.read;
    return (record: Record) => {
      if (!isNewest()) return;
      const isReload = (this.#readsBeforeReload ?? turn) < turn;
      if (isReload) this.#readsBeforeReload = undefined;
      if (this.isAnother(record)) this.lose();
      this.#isIdDue = false;
      const newer = [...this.#workedOut.values()].filter(({ reads }) => reads >= turn).map(({ property }) => property);
      const edits = isReload ? this.editsLeftIn(record) : this.buffer.edits;
      this.buffer = new RecordBuffer(record.withProperties(newer), edits);
    };
  }

  /** The result takes what the server worked out. */
  beginSideEffects() {
    const sent = new Set(this.buffer.edits);
    const reads = this.#asked.read;
    const isNewest = this.takeTurn('sideEffects');
    const turn = this.#asked.sideEffects;
    return (answer: Record, recordDef: RecordDef) => {
      if (!isNewest()) return false;
      const shown: Property[] = [];
      const edits = new Map(this.buffer.edits.map((edit) => [edit.name, edit]));
      for (const property of answer.properties) {
        const edit = edits.get(property.name);
        const definition = recordDef.propDefAtName(property.name);
        // The server does not echo these, so its answer says nothing about the edit.
        const isWithheld = definition?.isLargePropertyType || definition?.isPasswordType;
        const isOlder = edit && (sent.has(edit) || (this.#madeBy.get(edit) ?? turn) < turn);
        if (edit && (isWithheld || !isOlder)) continue;
        const mustBeSaved =
          !isWithheld && definition?.isWritable && !property.equals(this.buffer.propAtName(property.name));
        if (!edit && !mustBeSaved) {
          shown.push(property);
          continue;
        }
        edits.set(property.name, property);
        this.#madeBy.set(property, turn);
      }
      for (const property of shown) this.#workedOut.set(property.name, { property, reads });
      const record = withAllProperties(this.buffer.record.withProperties(shown), recordDef);
      this.buffer = new RecordBuffer(record, [...edits.values()]);
      return true;
    };
  }

  /** Call the result when the action is over. */
  beginAction() {
    const carried: Carried = { edits: this.buffer.edits, record: this.buffer.record };
    this.#carried = carried;
    return () => {
      if (!carried.isFateOpen && this.#carried === carried) this.#carried = undefined;
    };
  }

  /** Call the result when the save has succeeded. What was entered meanwhile goes on into the next round. */
  beginSave() {
    const { round } = this;
    const { edits } = this.buffer;
    return () => {
      // Another record has come meanwhile.
      if (round !== this.round) return;
      this.endRound(this.buffer.record.withProperties(edits), without(this.buffer.edits, edits));
      this.#isIdDue = true;
    };
  }

  /** The user gives up the edits. */
  discard() {
    this.endRound(this.buffer.record);
  }

  /** The edits end against the user's will. */
  lose() {
    this.#lost.push(...without(this.buffer.edits, this.#carried?.edits ?? []));
    this.discard();
  }

  takeLost() {
    return this.#lost.splice(0);
  }

  private endRound(record: Record, edits?: readonly Property[]) {
    this.round++;
    this.#workedOut.clear();
    this.#carried = undefined;
    this.buffer = new RecordBuffer(record, edits);
  }

  private isAnother({ id }: Record) {
    const former = this.buffer.record;
    if (id === former.id || former.properties.length === 0) return false;
    return !(this.#isIdDue && isNew(former));
  }

  /** The reload after an action shows what the server has made of the edits that it carried. */
  private editsLeftIn(record: Record) {
    const { edits } = this.buffer;
    const carried = this.#carried;
    if (!carried?.isFateOpen) return edits;
    this.#carried = undefined;
    return edits.filter((edit) => {
      const sent = carried.edits.find(({ name }) => name === edit.name);
      if (!sent?.equals(edit)) return true;
      const now = record.propAtName(edit.name);
      return isAlike(now, carried.record.propAtName(edit.name)) || isAlike(now, sent);
    });
  }

  private takeTurn(kind: 'read' | 'sideEffects') {
    const turn = ++this.#asked[kind];
    return () => {
      this.#applied[kind] = Math.max(this.#applied[kind], turn);
      return this.#applied[kind] === turn;
    };
  }
}

const without = (edits: readonly Property[], sent: readonly Property[]) =>
  edits.filter((edit) => !sent.some((other) => other.name === edit.name && other.equals(edit)));

const isNew = ({ id }: Record) => !id || id === 'null';

/** Of a large value a record tells no more than whether there is one. */
function isAlike(one?: Property, other?: Property) {
  if (isEmpty(one) || isEmpty(other)) return isEmpty(one) === isEmpty(other);
  return one!.value instanceof LargeProperty || one!.equals(other);
}

const isEmpty = (property?: Property) => {
  const value = property?.value;
  return value instanceof LargeProperty ? !value.value && !value.hasMore : (value ?? '') === '';
};
