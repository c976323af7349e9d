import { constants } from '@/core/constants';
import { rootStore } from '@/core/stores/rootStore';

interface PromptValue {
  isModelOpen: boolean;
  message: string;
  error?: boolean;
}

const { APPLICATION_UI_ID, NFC_ANDROID_PROMPT } = constants.ui;

/** What the app's own scan prompt says. There is one for the whole app, and it never outlasts a restart. */
export const nfcPrompt = {
  get value() {
    return rootStore.uiStore.getValueForUIObject<PromptValue>(APPLICATION_UI_ID, NFC_ANDROID_PROMPT);
  },
  show(content: Omit<PromptValue, 'isModelOpen'>) {
    const value: PromptValue = { isModelOpen: true, ...content };
    rootStore.uiStore.setValueForUIObject(APPLICATION_UI_ID, NFC_ANDROID_PROMPT, value, false);
  },
  close: () => rootStore.uiStore.removeValueForUIObject(APPLICATION_UI_ID, NFC_ANDROID_PROMPT),
};
