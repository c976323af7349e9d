import type * as wire from '@/sdk/wire';

/** The children of a form, each followed by what a form among them holds itself. */
export const dialogsWithin = ({ children }: Pick<wire.Dialog, 'children'>): wire.Dialog[] =>
  (children ?? []).flatMap((child) => [child, ...dialogsWithin(child)]);

/** A form may hold one view several times. Each dialog after the first then gets a name of its own, such as "Place#2". */
export function nameApart(form: wire.Dialog) {
  const counts = new Map<string, number>();
  for (const dialog of dialogsWithin(form)) {
    const { persistentId } = dialog;
    if (!persistentId) continue;
    const count = (counts.get(persistentId) ?? 0) + 1;
    counts.set(persistentId, count);
    if (count > 1) dialog.persistentId = `${persistentId}#${count}`;
  }
  return form;
}
