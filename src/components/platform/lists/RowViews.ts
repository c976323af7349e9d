import { scrolling } from '@/device/scrolling';

interface RowView {
  key: number | string;
  /** Which of the drawn rows it shows. */
  position: number;
}

/**
 * Gives each drawn row its view. A row keeps it for as long as it is drawn, so it stays with its item, and under the
 * finger, when the order changes. In a scroll the rows that come in take over the views of those that left.
 */
export class RowViews {
  /** By id, in the order in which the views stand. */
  private keys = new Map<string, number>();
  private items?: unknown;
  private nextKey = 0;

  /** To put a view in front of others, React moves all the others. On a phone that costs less than a new view. */
  constructor(private readonly reusesUpwards = scrolling.runsOnOwnThread) {}

  /**
   * `items` is the whole list: while it stays the same, only scrolling can have changed the ids.
   * In a rush the views stay where they stand, in whatever order that leaves the rows: a view that is moved is styled
   * and laid out anew with all that it holds.
   */
  viewsOf(ids: readonly string[], items: unknown, isRushing = false): RowView[] {
    const known = this.keys;
    const staying = new Set(ids);
    const free = items === this.items ? [...known].filter(([id]) => !staying.has(id)).map(([, key]) => key) : [];
    const lastKnown = isRushing || this.reusesUpwards ? -1 : ids.findLastIndex((id) => known.has(id));
    const views = ids.map((id, position): RowView => {
      if (!staying.delete(id)) return { key: `twin ${position}`, position };
      return { key: known.get(id) ?? (position > lastKnown ? free.shift() : undefined) ?? this.nextKey++, position };
    });
    if (isRushing) {
      const ranks = new Map<RowView['key'], number>([...known.values()].map((key, rank) => [key, rank]));
      const rankOf = ({ key }: RowView) => ranks.get(key) ?? ranks.size;
      views.sort((one, other) => rankOf(one) - rankOf(other));
    }
    this.items = items;
    this.keys = new Map();
    for (const { key, position } of views) if (typeof key === 'number') this.keys.set(ids[position]!, key);
    return views;
  }
}
