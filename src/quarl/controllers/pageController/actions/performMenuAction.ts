import { serviceFactory } from '@/core/services/serviceFactory';
import type { UiError } from '@/core/stores/UiError';
import { pickedContent } from '@/device/pickedContent';
import { requireFinishedNumbers } from '@/quarl/controllers/pageController/records/requireFinishedNumbers';
import { whileBusy } from '@/quarl/controllers/pageController/requests/whileBusy';
import { messageOf } from '@/sdk';
import type { ActionArguments } from './ActionArguments';
import { followAnswer } from './followAnswer';
import { reportActionFailure } from './reportActionFailure';

const ALWAYS_IN_TAB = ['launchDiagnosticsNSR'];
/** Opens the dialog in which the user sets the offline password. */
const SETTINGS_ACTION_ID = 'settings';

/** An action of the server. The page stays busy until it has followed the answer, so a second press opens nothing. */
export async function performMenuAction(args: ActionArguments): Promise<UiError | void> {
  const { actionId, dialogStore, selectedArray, onError } = args;
  if (!actionId) return;
  const modifiers = ALWAYS_IN_TAB.includes(actionId) ? { ...args.modifiers, OPEN_IN_TAB: true } : args.modifiers;
  try {
    await whileBusy(args, { menu: dialogStore.dialog.findMenuAt(actionId) }, async () => {
      if (pickedContent.isPending) await pickedContent.whenReady();
      requireFinishedNumbers(dialogStore);
      const answer = await dialogStore.performMenuAction({ actionId, targets: selectedArray ?? null });
      await followAnswer(answer, args, modifiers);
    });
  } catch (err) {
    const { lang } = serviceFactory;
    if (messageOf(err) !== lang.errors.passwordNotSetMessage || actionId === SETTINGS_ACTION_ID) {
      return reportActionFailure(actionId, err, onError);
    }
    await performMenuAction({ ...args, actionId: SETTINGS_ACTION_ID });
    return { title: lang.formatString(lang.dialog.errors.errorPerformingActionTitle, actionId), err };
  }
}
