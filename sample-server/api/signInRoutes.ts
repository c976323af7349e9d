import { found } from '../found';
import { tenantRoute } from './route';

/** Plays the tenant's identity provider: a page to choose a user, and from there the way back into the app. */
export const signInRoutes = [
  tenantRoute('GET oauth', ({ tenant, query }) => {
    const links = tenant.users.map(
      ({ id }) => `<p><a href="oauth/${id}?${query.toString()}">Continue as ${id}</a></p>`,
    );
    return {
      status: 200,
      headers: { 'Content-Type': 'text/html; charset=utf-8' },
      body: `<!doctype html>
        <title>Sign in</title>
        <meta name="viewport" content="width=device-width">
        <body style="font: 18px sans-serif; margin: 3em 2em; text-align: center">
          <h1>Sign in to ${tenant.name}</h1>
          ${links.join('')}
        </body>`,
    };
  }),
  tenantRoute('GET oauth/*', ({ accounts, tenant, query }, userId) => {
    const user = tenant.users.find(({ id }) => id === userId);
    const token = accounts.issueToken(found(user, `User ${userId}`), found(query.get('proofKey'), 'The proof key'));
    const address = new URL(found(query.get('redirectUri'), 'The address to return to'));
    address.searchParams.set('oauthToken', token);
    return { status: 302, headers: { Location: address.href }, body: '' };
  }),
];
