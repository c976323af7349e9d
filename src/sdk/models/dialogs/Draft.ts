import type { Property } from '@/sdk/models/records/Property';
import { Record } from '@/sdk/models/records/Record';
import { RecordBuffer } from '@/sdk/models/records/RecordBuffer';
import type { RecordDef } from '@/sdk/models/records/RecordDef';

/**
 * An editor's record and its unsaved edits. All models of one dialog share it, so an answer reaches the newest of them
 * whichever one asked. Each answer makes a new `buffer`, which lets observers of the reference see it.
 */
export class Draft {
  buffer = new RecordBuffer(new Record('', []));
  /** Counts the saves and cancellations. An answer that was asked for in an earlier round is out of date. */
  round = 0;
  #asked = { read: 0, sideEffects: 0 };
  #applied = { read: 0, sideEffects: 0 };
  /** What side effects have shown without making it an edit, with the number of reads that were asked for before them. */
  #workedOut = new Map<string, { property: Property; reads: number }>();

  /** The result takes the record that was read, unless a newer read was quicker. Edits and newer side effects stay. */
  beginRead() {
    const isNewest = this.takeTurn('read');
    const turn = this.#asked.read;
    return (record: Record) => {
      if (!isNewest()) return;
      const newer = [...this.#workedOut.values()].filter(({ reads }) => reads >= turn).map(({ property }) => property);
      this.buffer = new RecordBuffer(record.withProperties(newer), this.buffer.edits);
    };
  }

  /** The result takes what the server worked out. What the user has entered since the request wins over it. */
  beginSideEffects() {
    const sent = new Set(this.buffer.edits);
    const reads = this.#asked.read;
    const isNewest = this.takeTurn('sideEffects');
    return (answer: Record, recordDef: RecordDef) => {
      if (!isNewest()) return false;
      const shown: Property[] = [];
      const edits = new Map(this.buffer.edits.map((edit) => [edit.name, edit]));
      for (const property of answer.properties) {
        const edit = edits.get(property.name);
        const definition = recordDef.propDefAtName(property.name);
        // The server does not echo these, so its answer says nothing about the edit.
        const isWithheld = definition?.isLargePropertyType || definition?.isPasswordType;
        if (edit && (isWithheld || !sent.has(edit))) continue;
        const mustBeSaved =
          !isWithheld && definition?.isWritable && !property.equals(this.buffer.propAtName(property.name));
        if (edit || mustBeSaved) edits.set(property.name, property);
        else shown.push(property);
      }
      for (const property of shown) this.#workedOut.set(property.name, { property, reads });
      this.buffer = new RecordBuffer(this.buffer.record.withProperties(shown), [...edits.values()]);
      return true;
    };
  }

  /** Ends the round: the saved values, if any, become the record's own, and no edit is left. */
  close(saved: readonly Property[] = []) {
    this.round++;
    this.#workedOut.clear();
    this.buffer = new RecordBuffer(this.buffer.record.withProperties(saved));
  }

  private takeTurn(kind: 'read' | 'sideEffects') {
    const turn = ++this.#asked[kind];
    return () => {
      this.#applied[kind] = Math.max(this.#applied[kind], turn);
      return this.#applied[kind] === turn;
    };
  }
}
