import type { ActionArguments } from './ActionArguments';
import { performAction } from './performAction';

export function performDefaultAction({ objectId, ...args }: ActionArguments & { objectId: string }) {
  return performAction({ ...args, actionId: args.dialogStore.dialog.defaultActionId, selectedArray: [objectId] });
}
