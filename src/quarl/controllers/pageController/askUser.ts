import { constants } from '@/core/constants';
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';

interface Question {
  title: string;
  yesText?: string;
  onConfirm(): void;
  onCancel?(): void;
}

/** Puts a question before the page. `word` is given the way to take it away again. */
export function askUser({ dialogStore, uiStore }: DialogPageProps, word: (dismiss: () => void) => Question) {
  const rootId = dialogStore.getRootDialogId();
  const dismiss = () => uiStore.removeValueForUIObject(rootId, constants.ui.MODAL_OPEN_PROPS);
  uiStore.setValueForUIObject(rootId, constants.ui.MODAL_OPEN_PROPS, word(dismiss), false);
}
