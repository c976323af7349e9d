import { makeAutoObservable, untracked } from 'mobx';
import { RowWindow } from '@/components/platform/lists/RowWindow';
import type { ColumnLayout } from './ColumnLayout';
import { ROW_HEIGHT } from './gridSizes';

/** In milliseconds: by then the first picture is on the screen. */
const FIRST_PICTURE = 100;

/** What shows of a table, and which of its rows and cells are therefore drawn. */
export class TableViewport {
  x = 0;
  y = 0;
  height = 0;
  readonly rows = new RowWindow(ROW_HEIGHT, 0);
  private isNew = true;

  constructor(
    private readonly layout: ColumnLayout,
    y: number,
  ) {
    makeAutoObservable<this, 'layout'>(this, { layout: false, rows: false, columnsToDraw: false });
    this.scrollTo({ x: 0, y });
  }

  get isAtTop() {
    return this.y < 1;
  }

  private get isHurried() {
    return this.isNew || this.rows.isRushing;
  }

  private get columnsUpToEdge() {
    const { layout, x } = this;
    return layout.headers.filter((name) => layout.leftOf(name, x) <= layout.availableWidth).length;
  }

  /** In a hurry, the cells beyond the right edge wait until it is over. A row that has them already keeps them. */
  columnsToDraw() {
    const { scrollingColumns } = this.layout;
    const canWait = untracked(() => this.isHurried && this.columnsUpToEdge < scrollingColumns.length);
    return canWait && this.isHurried ? scrollingColumns.slice(0, this.columnsUpToEdge) : scrollingColumns;
  }

  /** The table is on the screen from now until the result is called. */
  show() {
    const timer = setTimeout(() => this.settle(), FIRST_PICTURE);
    return () => {
      clearTimeout(timer);
      this.rows.stop();
    };
  }

  scrollTo({ x, y }: { x: number; y: number }) {
    this.x = x;
    this.y = y;
    this.rows.scrollTo(y);
  }

  setHeight(height: number) {
    this.height = height;
    this.rows.resize(height);
  }

  private settle() {
    this.isNew = false;
  }
}
