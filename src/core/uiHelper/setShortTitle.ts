import { constants } from '@/core/constants';
import type { UiValues } from '@/core/utilities/UiValues';

/** Keeps what stands before the title's first colon as the title of the dialog's page. */
export function setShortTitle(uiStore: UiValues, dialogId: string, title?: string | null) {
  const shortTitle = title?.match(/^([^:]+):/)?.[1];
  if (shortTitle) uiStore.setValueForUIObject(dialogId, constants.ui.DIALOG_PAGE_TITLE, shortTitle);
}
