import { constants } from '@/core/constants';
import { rootStore } from '@/core/stores/rootStore';
import type { ScanPrompt } from '@/core/stores/UiValueTypes';

const { APPLICATION_UI_ID, NFC_ANDROID_PROMPT } = constants.ui;

/** What the app's own scan prompt says. There is one for the whole app, and it never outlasts a restart. */
export const nfcPrompt = {
  get value() {
    return rootStore.uiStore.getValueForUIObject(APPLICATION_UI_ID, NFC_ANDROID_PROMPT);
  },
  show(content: Omit<ScanPrompt, 'isModelOpen'>) {
    const value = { isModelOpen: true, ...content };
    rootStore.uiStore.setValueForUIObject(APPLICATION_UI_ID, NFC_ANDROID_PROMPT, value, false);
  },
  close: () => rootStore.uiStore.removeValueForUIObject(APPLICATION_UI_ID, NFC_ANDROID_PROMPT),
};
