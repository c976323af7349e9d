/*
 * Turns the wire form of a workbench into a model whose actions are `WorkbenchAction` instances.
 */
import { withMembers } from '@/sdk/models/withMembers';
import type * as wire from '@/sdk/wire';
import { WorkbenchAction } from './WorkbenchAction';

export class Workbench {
  type: wire.Workbench['type'] = 'mokt.api.dialog.Workbench';
  id = '';
  name = '';
  offlineCapable = false;
  actions: WorkbenchAction[] = [];

  static fromJSON(this: void, json: Partial<wire.Workbench>) {
    const workbench = withMembers(new Workbench(), json);
    // Follows `withMembers`, so the models replace the raw actions; none sent means an empty list.
    workbench.actions = (json.actions ?? []).map((action) => WorkbenchAction.fromJSON(action));
    return workbench;
  }
}
