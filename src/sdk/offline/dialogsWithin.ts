import type * as wire from '@/sdk/wire';

/** The children of a form, each followed by what a form among them holds itself. */
export const dialogsWithin = ({ children }: Pick<wire.Dialog, 'children'>): wire.Dialog[] =>
  (children ?? []).flatMap((child) => [child, ...dialogsWithin(child)]);

/**
 * A form may hold one view several times. Each of its dialogs then gets a name of its own, such as "Place#1/2". It tells
 * their number, too: once the server adds or removes one, nobody knows which is which, and none has its old name.
 */
export function nameApart(form: wire.Dialog) {
  const dialogs = dialogsWithin(form);
  for (const name of new Set(dialogs.map(({ persistentId }) => persistentId))) {
    const namesakes = dialogs.filter(({ persistentId }) => persistentId === name);
    if (!name || namesakes.length === 1) continue;
    for (const [index, dialog] of namesakes.entries()) dialog.persistentId = `${name}#${index + 1}/${namesakes.length}`;
  }
  return form;
}
