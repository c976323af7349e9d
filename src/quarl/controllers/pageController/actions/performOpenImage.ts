import { constants } from '@/core/constants';
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';

/** The image picker shows the chosen image while the value is set. */
export async function performOpenImage({ dialogStore, uiStore }: Pick<DialogPageProps, 'dialogStore' | 'uiStore'>) {
  uiStore.setValueForUIObject(dialogStore.getRootDialogId(), constants.ui.OPEN_IMAGE, true, false);
}
