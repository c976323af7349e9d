/**
 * Gives each drawn row its key. A row keeps it for as long as it is drawn, so it stays with its item, and under the
 * finger, when the order changes. In a scroll the rows that come in below take over the views of those that left.
 */
export class RowKeys {
  private keys = new Map<string, number>();
  private items?: unknown;
  private nextKey = 0;

  /** `items` is the whole list: while it stays the same, only scrolling can have changed the ids. */
  keysOf(ids: readonly string[], items: unknown) {
    const known = this.keys;
    const free = items === this.items ? [...known].filter(([id]) => !ids.includes(id)).map(([, key]) => key) : [];
    // To put a view in front of others, React would move all the others.
    const lastKnown = ids.findLastIndex((id) => known.has(id));
    this.items = items;
    this.keys = new Map();
    return ids.map((id, position) => {
      if (this.keys.has(id)) return `twin ${position}`;
      const key = known.get(id) ?? (position > lastKnown ? free.shift() : undefined) ?? this.nextKey++;
      this.keys.set(id, key);
      return key;
    });
  }
}
