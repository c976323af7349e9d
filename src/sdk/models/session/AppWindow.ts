/*
 * Turns the wire form of the app window into models, handing the workbenches and the two optional
 * actions to the `fromJSON` of their own classes.
 */
import { withMembers } from '@/sdk/models/withMembers';
import type * as wire from '@/sdk/wire';
import { Workbench } from './Workbench';
import { WorkbenchAction } from './WorkbenchAction';

export class AppWindow {
  type: wire.AppWindow['type'] = 'mokt.api.dialog.AppWindow';
  workbenches: Workbench[] = [];
  initialAction?: WorkbenchAction;
  notificationsAction?: WorkbenchAction;

  static fromJSON(this: void, json: Partial<wire.AppWindow>) {
    const { workbenches, initialAction, notificationsAction } = json;
    const appWindow = withMembers(new AppWindow(), json);
    // Set after `withMembers`, so that the models have the last word over the raw JSON. Absent
    // workbenches become an empty list.
    appWindow.workbenches = (workbenches ?? []).map((workbench) => Workbench.fromJSON(workbench));
    if (initialAction) appWindow.initialAction = WorkbenchAction.fromJSON(initialAction);
    if (notificationsAction) appWindow.notificationsAction = WorkbenchAction.fromJSON(notificationsAction);
    return appWindow;
  }
}
