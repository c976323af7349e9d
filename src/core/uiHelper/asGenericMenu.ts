import { Menu } from '@/sdk';
import { isMenuVisible } from './isMenuVisible';
import { MenuSpec } from './MenuSpec';

/** The visible children of a server's menu, then the visible extra entries. The server's entries become `MenuSpec`s. */
export function asGenericMenu<Extra extends object = MenuSpec>(
  dialogId: string,
  menu?: Menu | null,
  extraEntries?: readonly (Menu | Extra)[] | null,
): (MenuSpec | Extra)[] {
  return [...(menu?.children ?? []), ...(extraEntries ?? [])]
    .filter(isMenuVisible)
    .map((entry) => (entry instanceof Menu ? toMenuSpec(dialogId, entry) : entry));
}

const toMenuSpec = (dialogId: string, entry: Menu) =>
  new MenuSpec(
    entry.actionId ?? null,
    dialogId,
    entry.iconUrl ?? null,
    entry.label ?? '',
    entry.multiSelectAvailable,
    entry.selectionRequired,
    entry.isSeparator,
  );
