import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import { clearGloballyBusy } from './clearGloballyBusy';
import { type BusyTexts, setGloballyBusy } from './setGloballyBusy';

/** Does the work under the page's busy overlay. A page that is busy already does nothing: that is the second press. */
export async function whileBusy<Result>(
  { dialogStore, uiStore }: Pick<DialogPageProps, 'dialogStore' | 'uiStore'>,
  texts: BusyTexts,
  work: () => Result | Promise<Result>,
) {
  const rootId = dialogStore.getRootDialogId();
  if (setGloballyBusy(rootId, uiStore, texts)) return undefined;
  try {
    return await work();
  } finally {
    clearGloballyBusy(rootId, uiStore);
  }
}
