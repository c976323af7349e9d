/*
 * Builds answers for the routes: a status, headers with the content type, and a body that is
 * already text.
 */
import type * as wire from '../../src/sdk/wire';
import { tag } from '../tag';
import type { Answer } from './route';

export const json = (body: unknown, status = 200): Answer => ({
  status,
  headers: { 'Content-Type': 'application/json; charset=utf-8' },
  body: JSON.stringify(body),
});

/**
 * `json` takes anything, so `satisfies` is what checks the object against the wire type. Without
 * items the answer is an empty array, still with status 200.
 */
export const arrayResult = <Item>(items: Item[]) =>
  json({ type: tag('ArrayResult'), arrayResult: items } satisfies wire.ArrayResult<Item>);

/** The page of an identity provider: a heading, and links by their texts. */
export const signInPage = (heading: string, links: [text: string, address: string][]): Answer => ({
  status: 200,
  headers: { 'Content-Type': 'text/html; charset=utf-8' },
  body: `<!doctype html>
    <title>Sign in</title>
    <meta name="viewport" content="width=device-width">
    <body style="font: 18px sans-serif; margin: 3em 2em; text-align: center">
      <h1>${heading}</h1>
      ${links.map(([text, address]) => `<p><a href="${address}">${text}</a></p>`).join('')}
    </body>`,
});
