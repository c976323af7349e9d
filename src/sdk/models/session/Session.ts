/*
 * Turns the wire form of a session into a model, together with the app window nested in it.
 */
import { withMembers } from '@/sdk/models/withMembers';
import type * as wire from '@/sdk/wire';
import { AppWindow } from './AppWindow';

export class Session {
  type: wire.Session['type'] = 'mokt.api.dialog.Session';
  id = '';
  tenantId = '';
  userId = '';
  serverVersion?: string;
  dialogServerVersion?: string;
  /** Set when the server asks for a change of the password. */
  changePasswordMessage?: string;
  appWindow = new AppWindow();
  tenantProperties: Record<string, string> = {};

  static fromJSON(this: void, json: Partial<wire.Session>) {
    const session = withMembers(new Session(), json);
    // A session without a window gets one with no workbenches, so callers can read `appWindow`
    // without a check.
    session.appWindow = AppWindow.fromJSON(json.appWindow ?? {});
    return session;
  }
}
