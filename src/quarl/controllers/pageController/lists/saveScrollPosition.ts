import { constants } from '@/core/constants';
import { BuildGlobals } from '@/core/manifest/BuildGlobals';
import type { UiStore } from '@/core/stores/UiStore';

const { SCROLL_CONTAINER, SCROLL_POSITION } = constants.ui;

/** Only the pages of a PUM build, which runs in a browser, scroll as a whole. */
export function saveScrollPosition(uiStore: UiStore, rootDialogId: string) {
  if (!BuildGlobals.isPUM()) return;
  const container = globalThis.document?.getElementById(SCROLL_CONTAINER);
  if (container) uiStore.setValueForUIObject(rootDialogId, SCROLL_POSITION, container.scrollTop);
}
