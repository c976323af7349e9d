/*
 * Builds routes from short lines such as "GET record" and hands their handlers ready objects
 * instead of ids. The builders nest: a dialog route is a session route, which is a tenant route,
 * and each puts its own prefix before the path. On a call the ids are used up from the outside in,
 * first the tenant's, then the session's, then the dialog's, so a handler receives only those of
 * its own line.
 */
import type { Accounts } from '../Accounts';
import type { Tenant } from '../declare';
import type { OpenDialog } from '../dialogs/OpenDialog';
import { found } from '../found';
import type { Session } from '../Session';

export interface Answer {
  status: number;
  headers: Record<string, string>;
  body: string | Uint8Array<ArrayBuffer>;
}

interface Call<Body> {
  accounts: Accounts;
  /** The parts of the path that stand where the pattern has "*". */
  ids: string[];
  query: URLSearchParams;
  body: Body;
}

export interface Route {
  method: string;
  pattern: string[];
  handle(call: Call<unknown>): Answer | Promise<Answer>;
}

type Handler<Context, Body> = (context: Context & { body: Body }, ...ids: string[]) => Answer | Promise<Answer>;
type TenantContext = { accounts: Accounts; tenant: Tenant; query: URLSearchParams };
type SessionContext = TenantContext & { session: Session };

/** `line` is the method and the path below the tenant: "GET clientType/*". */
export function tenantRoute<Body>(line: string, handle: Handler<TenantContext, Body>): Route {
  // A line may be a method alone, as in "DELETE" for a session. The empty part which that leaves
  // at the end of the path is filtered out of the pattern, or it would be one part too long to
  // match.
  const [method = '', path = ''] = line.split(' ');
  return {
    method,
    pattern: `v0/tenants/*/${path}`.split('/').filter(Boolean),
    handle: ({ accounts, ids: [tenantId = '', ...ids], query, body }) =>
      handle({ accounts, tenant: accounts.tenantAt(tenantId), query, body: body as Body }, ...ids),
  };
}

/** The same below a session. */
export const sessionRoute = <Body>(line: string, handle: Handler<SessionContext, Body>) =>
  tenantRoute<Body>(below('sessions/*', line), (context, sessionId, ...ids) =>
    handle({ ...context, session: context.accounts.sessionAt(context.tenant.id, sessionId) }, ...ids),
  );

/** The same below a dialog. */
export const dialogRoute = <Body>(line: string, handle: Handler<SessionContext & { dialog: OpenDialog }, Body>) =>
  sessionRoute<Body>(below('dialogs/*', line), (context, dialogId, ...ids) =>
    handle({ ...context, dialog: found(context.session.dialogs.get(dialogId), `Dialog ${dialogId}`) }, ...ids),
  );

function below(parent: string, line: string) {
  const [method, path = ''] = line.split(' ');
  return `${method} ${parent}/${path}`;
}
