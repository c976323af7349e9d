/** Makes a look-up by name for lists that are never changed in place. A list gets its index when it is first searched. */
export function indexBy<Item>(nameOf: (item: Item) => string) {
  const indexes = new WeakMap<readonly Item[], Map<string, Item>>();
  return (items: readonly Item[], name: string) => {
    let index = indexes.get(items);
    if (!index) {
      index = new Map();
      for (const item of items) if (!index.has(nameOf(item))) index.set(nameOf(item), item);
      indexes.set(items, index);
    }
    return index.get(name);
  };
}
