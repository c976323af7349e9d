import { makeAutoObservable, observable } from 'mobx';
import type { Mark } from './Mark';

/** The marks on a sheet, with every earlier state to go back to. */
export class Drawing {
  marks: Mark[] = [];
  /** The mark under the user's finger, and the one that it stands in for. It becomes one change when it is let go. */
  draft?: { mark: Mark; replaces?: Mark } = undefined;
  private readonly past: Mark[][] = [];
  private future: Mark[][] = [];

  constructor() {
    makeAutoObservable<this, 'past' | 'future'>(this, {
      marks: observable.ref,
      draft: observable.ref,
      past: false,
      future: false,
    });
  }

  get hasLines() {
    return this.marks.some(({ kind }) => kind === 'stroke');
  }

  get replacedMark() {
    return this.draft?.replaces;
  }

  setDraft(mark: Mark, replaces?: Mark) {
    this.draft = { mark, replaces };
  }

  dropDraft() {
    this.draft = undefined;
  }

  keepDraft() {
    if (!this.draft) return;
    const { mark, replaces } = this.draft;
    this.change([...this.marks.filter((other) => other !== replaces), mark]);
    this.dropDraft();
  }

  add(mark: Mark) {
    this.change([...this.marks, mark]);
  }

  clear() {
    if (this.marks.length) this.change([]);
  }

  undo() {
    this.step(this.past, this.future);
  }

  redo() {
    this.step(this.future, this.past);
  }

  private change(marks: Mark[]) {
    this.past.push(this.marks);
    this.future = [];
    this.marks = marks;
  }

  private step(from: Mark[][], to: Mark[][]) {
    const marks = from.pop();
    if (!marks) return;
    to.push(this.marks);
    this.marks = marks;
  }
}
