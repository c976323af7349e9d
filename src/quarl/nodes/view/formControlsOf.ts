import type { DialogPageProps, TransitionModifiers } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { FormDialogStore } from '@/core/stores/dialogs/FormDialogStore';
import { uiHelper } from '@/core/uiHelper';
import { MenuSpec } from '@/core/uiHelper/MenuSpec';
import { performMenuEntry } from '@/quarl/controllers/performMenuEntry';
import { availableViewsOf } from './availableViewsOf';

/** The UI value FORM_CONTROLS_PROPS of a form. */
export type FormControls = ReturnType<typeof formControlsOf>;

type ChosenEntry = Partial<MenuSpec> & { modifiers?: TransitionModifiers };

export function formControlsOf(form: FormDialogStore, page: Omit<DialogPageProps, 'dialogStore'>) {
  function onMenuAction(entry: ChosenEntry) {
    const dialogStore = uiHelper.findDialogStoreWithMenu<DialogStore>(form, entry);
    const { id, modifiers } = entry;
    if (dialogStore) performMenuEntry({ ...page, dialogStore }, { id, modifiers });
  }

  return {
    menuItems: uiHelper.assignMenuKeys(menuItemsOf(form)),
    onMenuAction,
    onGroupAction: onMenuAction,
    applicationBarMenu: uiHelper.asGenericMenu(form.dialog.id, form.dialog.view.menu?.findActionBarMenu()),
    availableViews: availableViewsOf({ ...page, dialogStore: form }),
  };
}

/** The dialog's entries, then those of the part that a form shows on its own. Only several groups need headings. */
export function menuItemsOf(store: DialogStore): MenuSpec[] {
  const groups = shownAlone(store)
    .map(({ dialog: { id, view } }) => ({
      type: view.type,
      items: uiHelper.asGenericMenu(id, view.menu?.findContextMenu()),
    }))
    .filter(({ items }) => items.length > 0);
  if (groups.length < 2) return groups.flatMap(({ items }) => items);
  return groups.flatMap(({ type, items }, index) => [
    MenuSpec.newSeparator(headingOf(type.split('.').at(-1)), index > 0),
    ...items,
  ]);
}

/** The dialog and, for as long as it is a form that shows one part alone, that part. */
function shownAlone(store: DialogStore): DialogStore[] {
  const part = store instanceof FormDialogStore ? store.currentSingleViewChildStore : null;
  return part ? [store, ...shownAlone(part)] : [store];
}

const headingOf = (kind?: string) => serviceFactory.lang.formatString(serviceFactory.lang.quarl.menuOptions, kind);
