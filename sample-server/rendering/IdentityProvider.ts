/*
 * Plays the sign-in side of an authorization code flow, with its state in memory. showPage checks
 * the request and offers two links; allow files the request under a new code and redirects back
 * with it. exchange trades that code for a token, which demandToken then looks for on later calls.
 */
import { createHash, randomUUID } from 'node:crypto';
import { json, signInPage } from '../api/answers';
import type { Answer } from '../api/route';
import { Refusal } from '../Refusal';

export const CLIENT_ID = 'sample-viewer';

/** Signs users in for the rendering server: the authorization code flow with PKCE. */
export class IdentityProvider {
  /**
   * The whole request is kept, because exchange must compare the client, the address and the
   * challenge with it.
   */
  private readonly requestsByCode = new Map<string, URLSearchParams>();
  private readonly tokens = new Set<string>();

  constructor(private readonly baseUrl: string) {}

  revokeTokens() {
    this.tokens.clear();
  }

  demandToken(authorization = '') {
    // A missing header is treated like an unknown token and ends with 401.
    if (!this.tokens.has(authorization.replace('Bearer ', ''))) throw new Refusal('Sign in first', { status: 401 });
  }

  describe() {
    return json({
      issuer: this.baseUrl,
      authorization_endpoint: `${this.baseUrl}authorize`,
      token_endpoint: `${this.baseUrl}token`,
      response_types_supported: ['code'],
      code_challenge_methods_supported: ['S256'],
    });
  }

  showPage(query: URLSearchParams) {
    checkRequest(query);
    // Both links repeat the full query, so the next step needs no memory of this page.
    return signInPage('Sign in to the rendering server', [
      ['Allow', `allow?${query.toString()}`],
      ['Deny', `deny?${query.toString()}`],
    ]);
  }

  allow(query: URLSearchParams) {
    checkRequest(query);
    const code = randomUUID();
    this.requestsByCode.set(code, query);
    return wayBack(query, { code });
  }

  deny(query: URLSearchParams) {
    return wayBack(query, { error: 'access_denied' });
  }

  exchange(form: URLSearchParams) {
    const code = form.get('code') ?? '';
    const request = this.requestsByCode.get(code);
    // Removed before the checks, so a code works once, even if this exchange fails.
    this.requestsByCode.delete(code);
    // PKCE: the hash of the verifier must equal the challenge sent at the start, which ties the
    // exchange to whoever began the sign-in.
    const challenge = createHash('sha256')
      .update(form.get('code_verifier') ?? '')
      .digest('base64url');
    // For an unknown code the request is undefined, which equals neither a text nor null, so the
    // comparison fails.
    const isSameClient = ['client_id', 'redirect_uri'].every((name) => form.get(name) === request?.get(name));
    if (!isSameClient || request?.get('code_challenge') !== challenge) return json({ error: 'invalid_grant' }, 400);

    const token = randomUUID();
    this.tokens.add(token);
    return json({ access_token: token, token_type: 'Bearer', expires_in: 3600, scope: 'openid' });
  }
}

function checkRequest(query: URLSearchParams) {
  const fixed = { client_id: CLIENT_ID, response_type: 'code', scope: 'openid', code_challenge_method: 'S256' };
  for (const [name, value] of Object.entries(fixed))
    if (query.get(name) !== value) throw new Refusal(`${name} must be "${value}"`);
  for (const name of ['redirect_uri', 'state', 'code_challenge'])
    if (!query.get(name)) throw new Refusal(`${name} is missing`);
}

function wayBack(query: URLSearchParams, result: Record<string, string>): Answer {
  const address = new URL(query.get('redirect_uri') ?? '');
  // The state goes back unchanged, so that the client can match the answer to its request.
  address.search = new URLSearchParams({ ...result, state: query.get('state') ?? '' }).toString();
  return { status: 302, headers: { Location: address.href }, body: '' };
}
