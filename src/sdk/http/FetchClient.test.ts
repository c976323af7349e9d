/*
 * One real FetchClient sends its requests to a mocked global `fetch`, so the tests see the exact
 * address and options that would go out and choose what comes back. The mock is reset before each
 * test, but the client is shared and keeps its `clockAhead` and `lastActivity`.
 */
import { FetchClient } from './FetchClient';

const BASE = 'https://example.com/v0';
const client = new FetchClient();
const network = jest.fn<Promise<Pick<Response, 'status' | 'text'>>, [string, RequestInit]>();
/**
 * These answers have no `headers`. Looking for the date in them throws, which the client catches
 * and counts as no difference between the clocks.
 */
const answerWith = (status: number, text: string) => network.mockResolvedValue({ status, text: async () => text });

beforeEach(() => {
  network.mockReset();
  Object.assign(globalThis, { fetch: network });
  answerWith(200, '{}');
});

afterEach(() => jest.useRealTimers());

// An escape such as %23 stays, while a lone percent sign becomes %25. The tab matters: URL parsers
// drop tabs and line breaks, so an unencoded ".\t." would turn into ".." and lead one level up.
// Dots inside a longer part, as in "a..b", are harmless to the path and stay.
test.each([
  ['actions/%23search', 'actions/%23search'],
  ['a?b#c\\d', 'a%3Fb%23c%5Cd'],
  ['a b/.\t./c\n', 'a%20b/.%09./c%0A'],
  ['100%/Größe', '100%25/Gr%C3%B6%C3%9Fe'],
  ['name@id$1/a..b', 'name@id$1/a..b'],
])('sends the path %j as %s', async (path, sent) => {
  await client.getJson(BASE, path);
  expect(network.mock.lastCall?.[0]).toBe(`${BASE}/${sent}`);
});

// URL parsers read %2e as a dot, in either case, so the escaped forms must be refused like the
// plain ones.
test.each([
  [BASE, 'dialogs/..'],
  [BASE, 'dialogs/./record'],
  [BASE, 'dialogs/%2E%2e/record'],
  [BASE, 'dialogs/.%2e'],
  ['ftp://example.com/v0', 'tenants'],
])('sends nothing to %s/%s', async (base, path) => {
  await expect(client.deleteJson(base, path)).rejects.toThrow();
  expect(network).not.toHaveBeenCalled();
});

const unreadable = (status: number) => ({ messageType: 'ERROR', message: expect.stringContaining(String(status)) });

// A 200 that holds no JSON turns into a 502, so that callers see a failure. An empty text is null
// for the 204 but an error message for the 500.
test.each([
  { status: 303, text: '{"id":"r"}', statusCode: 303, value: { id: 'r' } },
  { status: 400, text: '{"code":"X"}', statusCode: 400, value: { code: 'X' } },
  { status: 204, text: '', statusCode: 204, value: null },
  { status: 200, text: '<html>', statusCode: 502, value: unreadable(200) },
  { status: 503, text: 'Down', statusCode: 503, value: unreadable(503) },
  { status: 500, text: '', statusCode: 500, value: unreadable(500) },
])('reads the answer $status $text', async ({ status, text, statusCode, value }) => {
  answerWith(status, text);
  expect(await client.putJson(BASE, 'record', {})).toMatchObject({ statusCode, value });
});

// The second answer fails only while its text is read, after `fetch` has resolved. Both must end
// in the same words.
test.each([
  ['a request that arrives nowhere', () => Promise.reject(new TypeError('Load failed'))],
  ['an answer that breaks off', async () => ({ status: 200, text: () => Promise.reject(new TypeError('aborted')) })],
])('tells of %s in plain words', async (_, answer) => {
  network.mockImplementation(answer);
  await expect(client.getJson(BASE, 'record')).rejects.toThrow('Check your connection');
});

// A date between sending and receiving counts as no difference, so 12:02:50 gives 0. Later dates
// are measured from the receipt, 12:13 - 12:03 = 10, and earlier ones from the sending, 11:00 -
// 12:00 = -60.
test.each([
  { dated: '12:00:01', ahead: 0 },
  // The answer took long.
  { dated: '12:02:50', ahead: 0 },
  { dated: '12:13:00', ahead: 10 },
  { dated: '11:00:00', ahead: -60 },
])(
  'an answer dated $dated to a request from 12:00 to 12:03 tells that the device is $ahead minutes late',
  async (row) => {
    jest.useFakeTimers({ now: Date.parse('2026-01-05T12:00:00Z') });
    network.mockImplementation(async () => {
      jest.setSystemTime(Date.parse('2026-01-05T12:03:00Z'));
      return new Response('{}', { headers: { Date: `Mon, 05 Jan 2026 ${row.dated} GMT` } });
    });
    await client.getJson(BASE, 'record');
    expect(client.clockAhead).toBe(row.ahead * 60_000);
  },
);

test('reads an answer also where a proxy has misspelt the name of a header', async () => {
  // The space in 'X-Node ' makes the Headers constructor throw whenever the client touches
  // `headers`.
  const answer = new Response('{"id":"r"}');
  // As on a phone.
  Object.defineProperty(answer, 'headers', { get: () => new Headers([['X-Node ', '7']]) });
  network.mockResolvedValue(answer);
  expect(await client.putJson(BASE, 'record', {})).toMatchObject({ statusCode: 200, value: { id: 'r' } });
});

test('leaves no answer in the cache of a browser', async () => {
  await client.getJson(BASE, 'record');
  expect(network.mock.lastCall?.[1].cache).toBe('no-store');
});

test('gives up on a connection that never answers', async () => {
  jest.useFakeTimers();
  network.mockImplementation((_, { signal }) => new Promise((_, fail) => signal?.addEventListener('abort', fail)));
  const request = client.getJson(BASE, 'record');
  // `getJson` has set its timer and called `fetch` by the time it returns, so the timer is there
  // to run. Its abort makes the mock reject.
  jest.runAllTimers();
  await expect(request).rejects.toThrow('timed out');
});

// A signal that is already aborted fires no further event, so the client has to check it before it
// calls `fetch`.
test('sends nothing that was given up before it could leave', async () => {
  const givenUp = new AbortController();
  givenUp.abort();
  await expect(client.postJson(BASE, 'records', {}, givenUp.signal)).rejects.toThrow();
  expect(network).not.toHaveBeenCalled();
});
