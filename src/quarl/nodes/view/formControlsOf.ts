import type { DialogPageProps, TransitionModifiers } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { FormDialogStore } from '@/core/stores/dialogs/FormDialogStore';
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

/** The form's entries, then those of a child that is shown on its own. Only two groups need headings. */
function menuItemsOf(form: FormDialogStore) {
  const child = form.isCurrentSingleView ? form.currentSingleViewChildStore : null;
  const ofForm = contextMenuOf(form);
  const ofChild = child ? contextMenuOf(child) : [];
  if (!child || ofForm.length === 0 || ofChild.length === 0) return [...ofForm, ...ofChild];
  return [
    MenuSpec.newSeparator(headingOf('Form'), false),
    ...ofForm,
    MenuSpec.newSeparator(headingOf(child.dialog.view.type.split('.').at(-1))),
    ...ofChild,
  ];
}

const contextMenuOf = ({ dialog }: DialogStore) =>
  uiHelper.asGenericMenu(dialog.id, dialog.view.menu?.findContextMenu());

const headingOf = (kind?: string) => serviceFactory.lang.formatString(serviceFactory.lang.quarl.menuOptions, kind);
