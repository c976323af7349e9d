/** The item at that place of a list that repeats without end. */
export const cycle = <Item>(items: readonly Item[], index: number) => items[index % items.length]!;
