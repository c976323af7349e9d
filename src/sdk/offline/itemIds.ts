/**
 * An item of the briefcase is named by the way to it: the persistent ids of the forms that lead to its list, then its
 * record's id.
 */
export const itemIdOf = (parts: readonly unknown[]) =>
  parts.filter((part) => typeof part === 'string' && part !== '').join('@');

export const recordIdOfItem = (itemId: string) => itemId.slice(itemId.lastIndexOf('@') + 1);

/** The persistent id of the form in which the item was picked; nothing for a bare record id. */
export const formOfItem = (itemId: string) => itemId.split('@').at(-2);
