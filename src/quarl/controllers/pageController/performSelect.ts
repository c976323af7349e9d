import type { ActionArguments } from './ActionArguments';
import { performMenuAction } from './performMenuAction';

/** Hands the selected records to the dialog that asked the user to find some. */
export function performSelect(args: ActionArguments) {
  return performMenuAction({ ...args, actionId: 'getFindSelection' });
}
