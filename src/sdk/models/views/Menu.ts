import { withMembers } from '@/sdk/models/withMembers';
import type * as wire from '@/sdk/wire';

type WithModes = { modes?: readonly string[] | null };

/** An entry of a menu, or the group that holds entries as its `children`. */
export class Menu {
  readonly type: wire.Menu['type'] = 'mokt.api.dialog.Menu';
  id = '';
  actionId = '';
  label = '';
  iconUrl?: string;
  visible = true;
  modes?: wire.ViewMode[];
  multiSelectAvailable = false;
  selectionRequired = false;
  /** The action takes care of unsaved edits, so the user need not be warned of them. */
  isPresaveDirective = false;
  offlineMode?: string;
  children: Menu[] = [];

  static fromJSON(this: void, json: Partial<wire.Menu>): Menu {
    const menu = withMembers(new Menu(), json);
    menu.children = (json.children ?? []).map((child) => Menu.fromJSON(child));
    return menu;
  }

  static isRead(menu: WithModes) {
    return isOfferedIn('READ', menu);
  }

  static isWrite(menu: WithModes) {
    return isOfferedIn('WRITE', menu);
  }

  get isSeparator() {
    return this.id === 'SEPARATOR';
  }

  /** The group of the entries for records. */
  findContextMenu() {
    return find(this, isContextMenu);
  }

  /** The group of the action bar's own entries. On the wire it also holds the context menu, which is no entry. */
  findActionBarMenu() {
    const bar = find(this, (menu) => menu.id === 'ACTION_BAR');
    return bar && Object.assign(new Menu(), bar, { children: bar.children.filter((child) => !isContextMenu(child)) });
  }

  findAtActionId(actionId: string) {
    return actionId ? find(this, (menu) => menu.actionId === actionId) : undefined;
  }
}

const isOfferedIn = (mode: wire.ViewMode, { modes }: WithModes) => !modes?.length || modes.includes(mode);

const isContextMenu = (menu: Menu) => menu.id === 'CONTEXT_MENU';

function find(menu: Menu, matches: (menu: Menu) => boolean): Menu | undefined {
  if (matches(menu)) return menu;
  for (const child of menu.children) {
    const found = find(child, matches);
    if (found) return found;
  }
  return undefined;
}
