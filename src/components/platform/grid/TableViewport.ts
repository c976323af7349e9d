import { makeAutoObservable } from 'mobx';
import { RowWindow } from '@/components/platform/lists/RowWindow';
import { ROW_HEIGHT } from './gridSizes';

/** What shows of a table, and which of its rows are therefore drawn. */
export class TableViewport {
  x = 0;
  y = 0;
  height = 0;
  readonly rows = new RowWindow(ROW_HEIGHT, 0);

  constructor(y: number) {
    makeAutoObservable(this, { rows: false });
    this.scrollTo({ x: 0, y });
  }

  get isAtTop() {
    return this.y < 1;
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
}
