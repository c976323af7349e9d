import { found } from '../found';
import { signInPage } from './answers';
import { tenantRoute } from './route';

/** Plays the tenant's identity provider: a page to choose a user, and from there the way back into the app. */
export const signInRoutes = [
  tenantRoute('GET oauth', ({ tenant, query }) =>
    signInPage(
      `Sign in to ${tenant.name}`,
      tenant.users.map(({ id }) => [`Continue as ${id}`, `oauth/${id}?${query.toString()}`]),
    ),
  ),
  tenantRoute('GET oauth/*', ({ accounts, tenant, query }, userId) => {
    const user = tenant.users.find(({ id }) => id === userId);
    const token = accounts.issueToken(found(user, `User ${userId}`), found(query.get('proofKey'), 'The proof key'));
    const address = new URL(found(query.get('redirectUri'), 'The address to return to'));
    address.searchParams.set('oauthToken', token);
    return { status: 302, headers: { Location: address.href }, body: '' };
  }),
];
