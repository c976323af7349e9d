import type { ActionArguments } from '@/quarl/controllers/pageController/actions/ActionArguments';
import { performMenuAction } from '@/quarl/controllers/pageController/actions/performMenuAction';

/** Hands the selected records to the dialog that asked the user to find some. */
export function performSelect(args: ActionArguments) {
  return performMenuAction({ ...args, actionId: 'getFindSelection' });
}
