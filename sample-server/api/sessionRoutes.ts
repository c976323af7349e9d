/*
 * Covers a client's session from the tenant's capabilities and the login to the logout, and serves
 * what other handlers left in the session: redirections by their id, and content in chunks. The
 * login stands directly below the tenant because no session exists yet, while the rest find theirs
 * through the path.
 */
import type * as wire from '../../src/sdk/wire';
import { found } from '../found';
import { tag } from '../tag';
import { json } from './answers';
import { sessionRoute, tenantRoute } from './route';

export const sessionRoutes = [
  tenantRoute('GET clientType/*', ({ tenant }) =>
    json({ type: tag('TenantCapabilities'), tenantId: tenant.id, ...tenant.capabilities }),
  ),
  tenantRoute<wire.Login>('POST sessions', ({ accounts, tenant, body }) => json(accounts.logIn(tenant, body).toWire())),
  sessionRoute('GET', ({ session }) => json(session.toWire())),
  sessionRoute('DELETE', ({ accounts, session }) => {
    // The session object is still at hand after its removal from the map, so its id can be
    // answered.
    accounts.sessions.delete(session.id);
    return json({ type: tag('SessionId'), sessionId: session.id });
  }),
  sessionRoute<wire.ChangePasswordFields>('POST changePassword', ({ accounts, session, body }) => {
    accounts.changePassword(session.user, body);
    // Sent after the change, so the client sees the session as it is with the new password.
    return json(session.toWire());
  }),
  sessionRoute('GET sessionCount', ({ accounts }) =>
    json({ type: tag('SessionCount'), count: accounts.sessions.size }),
  ),
  sessionRoute('GET redirections/*', ({ session }, id) =>
    json(found(session.redirections.get(id), `Redirection ${id}`)),
  ),
  sessionRoute<wire.ReadLargePropertyParameters>('POST content/*', ({ session, body }, id) =>
    json(found(session.contents.get(id), `Content ${id}`).chunk(body.sequence)),
  ),
];
