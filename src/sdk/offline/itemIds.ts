/**
 * An item of the briefcase is named by the way to it: the persistent ids of the forms that lead to its list, then its
 * record's id. An "@" within one of them is escaped.
 */
export const itemIdOf = (parts: readonly unknown[]) =>
  parts
    .flatMap((part) => (typeof part === 'string' && part ? part.replace(/[%@]/g, encodeURIComponent) : []))
    .join('@');

export const recordIdOfItem = (itemId: string) => partsOf(itemId).at(-1)!;

/** The persistent id of the form in which the item was picked; nothing for a bare record id. */
export const formOfItem = (itemId: string) => partsOf(itemId).at(-2);

const partsOf = (itemId: string) => itemId.split('@').map((part) => part.replace(/%25|%40/g, decodeURIComponent));
