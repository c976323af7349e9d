import type { DialogStore } from '@/core/stores/dialogs/DialogStore';

const openers = new WeakMap<DialogStore, object>();

/**
 * The focus opens a date's picker and a signature's pad. Only the first node of an edit is given it: one that
 * follows a turn of the device would ask again for what the user has just answered.
 */
export function focusOnce(focusName: string | undefined, store: DialogStore, name: string, node: object) {
  const { dialog } = store;
  if (dialog.isReadViewMode) openers.delete(store);
  if (dialog.isReadViewMode || focusName !== name) return focusName;
  const kind = dialog.propDefAtName(name);
  if (!(kind?.isSignatureType || kind?.isDateType || kind?.isTimeType || kind?.isDateTimeType)) return focusName;
  if (!openers.has(store)) openers.set(store, node);
  return openers.get(store) === node ? focusName : undefined;
}
