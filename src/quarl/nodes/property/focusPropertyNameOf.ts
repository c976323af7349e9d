import { constants } from '@/core/constants';
import { BuildGlobals } from '@/core/manifest/BuildGlobals';
import type { UiStore } from '@/core/stores/UiStore';
import type { Dialog } from '@/sdk';

const { FIRST_FOCUSABLE_PROPERTY } = constants.ui;

/** The property that takes the focus: the view's choice, or in a PUM build the first writable one that asks. */
export function focusPropertyNameOf(dialog: Dialog, askingName: string, uiStore: UiStore) {
  if (dialog.view.focusPropertyName) return dialog.view.focusPropertyName;
  if (dialog.isReadViewMode || !BuildGlobals.isPUM()) return undefined;
  const first = uiStore.getValueForUIObject(dialog.id, FIRST_FOCUSABLE_PROPERTY);
  if (first || dialog.isReadModeFor(askingName)) return first;
  // Claimed while drawing, since a field takes the focus only as it appears.
  uiStore.setValueForUIObject(dialog.id, FIRST_FOCUSABLE_PROPERTY, askingName);
  return askingName;
}
