import { withMembers } from '@/sdk/models/withMembers';
import type * as wire from '@/sdk/wire';

/** A launcher of a workbench. */
export class WorkbenchAction {
  type: wire.WorkbenchAction['type'] = 'mokt.api.dialog.WorkbenchAction';
  id = '';
  workbenchId = '';
  name = '';
  actionId?: string;
  alias?: string;
  /** A web address, or the name of a picture that comes with the app. */
  iconBase?: string;
  /** Set by the server when the action can run offline. */
  offlineMode?: string | boolean;
  /** Set by the client while it works offline. */
  isOffline?: boolean;

  static fromJSON(this: void, json: Partial<wire.WorkbenchAction>) {
    return withMembers(new WorkbenchAction(), json);
  }
}
