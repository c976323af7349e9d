import { makeAutoObservable, observable } from 'mobx';
import type { Column } from '@/sdk';
import { maxCellWidth, MIN_CELL_WIDTH } from './gridSizes';

const MIN_GHOST_WIDTH = 44;

export interface SizedColumn {
  column: Column;
  width: number;
}

/** Which columns of a table are locked, in what order they stand, and how wide they are. */
export class ColumnLayout {
  stickyHeaders: readonly string[] = [];
  availableWidth = 0;
  /** The column that the user is resizing, and the width that it will get. */
  resizing?: { name: string; width: number } = undefined;

  private readonly widths: Map<string, number>;
  /** What a column was given on top of its own width, to fill the room. */
  private readonly stretches = new Map<string, number>();

  /** The measured columns come in the view's order. */
  constructor(readonly measured: readonly SizedColumn[]) {
    this.widths = new Map(measured.map(({ column, width }) => [column.propertyName, width]));
    makeAutoObservable(this, { measured: false, stickyHeaders: observable.ref, resizing: observable.ref });
  }

  get lockedColumns() {
    return this.sized(this.stickyHeaders);
  }

  get scrollingColumns() {
    return this.sized(this.headers);
  }

  get headers() {
    return [...this.widths.keys()].filter((name) => !this.stickyHeaders.includes(name));
  }

  get displayOrder() {
    return [...this.stickyHeaders, ...this.headers];
  }

  get width() {
    return this.widthOfAll(this.displayOrder);
  }

  /** Locked columns that leave no room for others scroll along, or part of the table could not be reached. */
  get isPinned() {
    return this.widthOfAll(this.stickyHeaders) + MIN_CELL_WIDTH <= this.availableWidth;
  }

  get isResizing() {
    return this.resizing !== undefined;
  }

  widthOf(name: string) {
    const own = Math.min(Math.max(this.widths.get(name) ?? 0, MIN_CELL_WIDTH), maxCellWidth(this.widths.size));
    return own + (this.stretches.get(name) ?? 0);
  }

  /** Where the column begins on the screen, from the table's left edge. */
  leftOf(name: string, scrolledBy: number) {
    const left = this.widthOfAll(this.displayOrder.slice(0, this.displayOrder.indexOf(name)));
    return this.isPinned && this.stickyHeaders.includes(name) ? left : left - scrolledBy;
  }

  columnAt(x: number, scrolledBy: number) {
    return this.displayOrder.find((name) => x <= this.leftOf(name, scrolledBy) + this.widthOf(name));
  }

  toggleLock(name: string) {
    const others = this.stickyHeaders.filter((locked) => locked !== name);
    this.stickyHeaders = this.stickyHeaders.includes(name) ? others : [...others, name];
  }

  fitInto(availableWidth: number) {
    if (availableWidth === this.availableWidth) return;
    this.availableWidth = availableWidth;
    this.stretches.clear();
    this.stretchLastColumn();
  }

  startResizing(name: string | undefined) {
    this.resizing = name === undefined ? undefined : { name, width: this.widthOf(name) };
  }

  resizeBy(change: number) {
    const { resizing } = this;
    if (resizing) this.resizing = { ...resizing, width: Math.max(MIN_GHOST_WIDTH, resizing.width + change) };
  }

  endResizing() {
    const { resizing } = this;
    this.resizing = undefined;
    if (!resizing || resizing.width === this.widthOf(resizing.name)) return;
    this.widths.set(resizing.name, Math.round(resizing.width));
    this.stretches.delete(resizing.name);
    this.stretchLastColumn();
  }

  private stretchLastColumn() {
    const last = this.displayOrder.at(-1);
    const room = this.availableWidth - this.width;
    if (last !== undefined && room > 0) this.stretches.set(last, (this.stretches.get(last) ?? 0) + room);
  }

  private sized(names: readonly string[]): SizedColumn[] {
    return names.flatMap((name) => {
      const found = this.measured.find(({ column }) => column.propertyName === name);
      return found ? { column: found.column, width: this.widthOf(name) } : [];
    });
  }

  private widthOfAll(names: readonly string[]) {
    return names.reduce((sum, name) => sum + this.widthOf(name), 0);
  }
}
