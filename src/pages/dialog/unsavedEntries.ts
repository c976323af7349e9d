import { DetailsDialogStore, type DialogStore, rootStore } from '@/core/zucore';
import { pickedContent } from '@/device/pickedContent';
import { holdsActionsEntries } from '@/quarl/controllers/pageController/unseenActions';
import { ownEditsOf } from '@/quarl/controllers/pageController/unsavedText';
import { Brisvane } from '@/sdk';

/** Whether the user would lose something with the dialog. */
export const hasUnsavedEntries = (store: DialogStore) =>
  hasUnsavedEdits(store) || holdsActionsEntries(store) || pickedContent.isPending;

export const hasUnsavedEdits = (store: DialogStore) => partsWithUnsavedEdits(store).length > 0;

/** What a save has taken along is on its way to the server. */
export const partsWithUnsavedEdits = (store: DialogStore) =>
  store.storesWithUnsavedChanges.filter((part) =>
    ownEditsOf(part).some(({ name }) => !(part instanceof DetailsDialogStore && part.dialog.isBeingSaved(name))),
  );

/** A browser also cuts off a save that is still on its way. */
export const isWorkUnsaved = () => Brisvane.isSaving || isOpenWorkUnsaved();

/** The same for all that is open, on show or covered. */
export const isOpenWorkUnsaved = () =>
  rootStore.uiStore.openDrawings > 0 ||
  [...rootStore.sessionStore.openDialogStoresMap.values()].some(hasUnsavedEntries);
