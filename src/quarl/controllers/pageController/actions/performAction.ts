import { saveScrollPosition } from '@/quarl/controllers/pageController/lists/saveScrollPosition';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { ActionArguments } from './ActionArguments';
import { performClientAction } from './performClientAction';
import { performMenuAction } from './performMenuAction';

/** Reports its failures itself, all but an invalid session, with which it fails. */
export function performAction(args: ActionArguments): Promise<unknown> {
  saveScrollPosition(args.uiStore, args.dialogStore.getRootDialogId());
  return engineConstants.isClientAction(args.actionId) ? performClientAction(args) : performMenuAction(args);
}
