/*
 * The tests drive a ModelHandler against a real ViewState on a flat stage, with `fetch` replaced
 * by a scripted server and the clock under the test's control. `setUp` builds that world and
 * records the requests; `web` and `file` make the models that go into it. A test starts an
 * opening, lets time pass so that polls and pending promises move on, and then compares the
 * requests, the models on the view and the value the opening ended with.
 */
import { ViewState } from '@/device/view3d/state/ViewState';
import { ZEMObjectSelection, ZEMRange, ZEMSelection } from '@/device/view3d/values';
import { FlatStage, loadModel } from '@test/device/view3d';
import { controlClock } from '@test/time/controlClock';
import { type AspectsModel, type IdMap, LUMModelObject } from './LUMModelObject';
import { type AuthClient, LUMAuthError } from './LUMOKTAAuth';
import { ModelHandler } from './ModelHandler';
import type { AccessTokens } from './RenderingServers';

const passTime = controlClock();
beforeEach(() => loadModel.mockClear());

const PREPARED = 'https://render.test/plants/7/pivo(Aspect=0,Device=0)/';
const TEN_MINUTES = 600_000;

type Answer = number | 'cut' | 'silence';

/** A handler on a view, and a server that gives these answers in turn; the last one it gives for ever. */
function setUp(...answers: Answer[]) {
  const requests: { url: string; method?: string; body?: unknown; headers?: unknown }[] = [];
  global.fetch = async (url, { method, body, headers } = {}) => {
    // The index is the count of requests before this one. With the answers 200 and 202, the first
    // request gets 200, the second 202, and the third finds nothing at index 2 and falls back to
    // 202. Without answers it is 200 throughout.
    const answer = answers[requests.length] ?? answers.at(-1) ?? 200;
    // Recorded before the answer is given, so that a request that is cut off or never answered
    // counts too.
    requests.push({ url: url as string, method, body, headers });
    if (answer === 'cut') throw new TypeError('Network request failed');
    // The silent promise never settles and ignores the abort signal, so only the deadline around
    // the request can end the wait.
    return answer === 'silence' ? new Promise(() => {}) : new Response('{"root":1}', { status: answer });
  };
  const view = new ViewState(
    () => ({}),
    () => new FlatStage(),
  );
  const getAccessToken = jest.fn<ReturnType<AuthClient['getAccessToken']>, Parameters<AuthClient['getAccessToken']>>(
    async () => ({ accessToken: 'T1' }),
  );
  // As it stands this is a workspace with a tree: opening it takes a sign-in, a preparation and at
  // least one poll. Tests override fields to leave out steps.
  const web = (fields: Partial<LUMModelObject> = {}) =>
    Object.assign(new LUMModelObject('W', 'Web', '', 'Parametrics', 'web-api'), {
      webAPIModelType: 'workspace',
      kltBaseUri: 'https://render.test',
      kltResourceUri: 'plants/7',
      authClient: { getAccessToken },
      ...fields,
    });
  const shown = () => view.model.all.map(({ source }) => source.id);
  return { handler: new ModelHandler(view), view, requests, getAccessToken, web, shown };
}

/**
 * It has neither a server to sign in to nor a token, so opening it sends no request through
 * `fetch`.
 */
const file = (id: string, fields: Partial<LUMModelObject> = {}) =>
  Object.assign(new LUMModelObject(id, id, `https://files.test/${id}.glb`), fields);

/** How the work has ended after this time: with its value, "failed", or "pending". */
async function outcomeAfter(millis: number, work: Promise<unknown>) {
  let outcome: unknown = 'pending';
  // Both outcomes are handled before time moves, so a rejection during the wait does not surface
  // as an unhandled one. Work that has not settled leaves "pending" in place.
  work.then(
    (value) => (outcome = value),
    () => (outcome = 'failed'),
  );
  await jest.advanceTimersByTimeAsync(millis);
  return outcome;
}

describe('a web model', () => {
  test('is prepared, polled twice a second until its tree is ready, and opened with the token', async () => {
    const { handler, requests, web } = setUp(200, 202, 202, 200);
    const opening = handler.openModel([web({ qovBaseUri: 'https://data.test', qovResourceUri: 'w/1' })]);
    // The polls go out at 0, 500 and 1000 ms and are answered 202, 202 and 200. At 999 ms the
    // opening therefore still waits, and one millisecond later it is done.
    expect(await outcomeAfter(999, opening)).toBe('pending');
    expect(await outcomeAfter(1, opening)).toBe(true);

    const headers = { Authorization: 'Bearer T1', 'Content-Type': 'application/json' };
    const body = '{"BaseUri":"https://data.test","ResourceUri":"w/1"}';
    const poll = { method: 'GET', url: `${PREPARED}/Tree`, headers };
    const prepare = { method: 'POST', url: `${PREPARED}Com.Dunm.KLT.V1.PrepareForDisplay`, headers, body };
    // `toEqual` ignores undefined fields, which is why `poll` need not mention the body that a GET
    // lacks.
    expect(requests).toEqual([prepare, poll, poll, poll]);
    expect(loadModel.mock.calls).toMatchObject([[{ url: PREPARED, token: 'T1' }]]);
  });

  // The outcome tells three cases apart: false for a set-up that is refused, "failed" for a
  // preparation that throws, and true for a tree that is passed over. The count 1201 is one
  // preparation plus 1200 polls, sent every 500 ms from 0 to 599,500 ms; at 600,000 ms the
  // deadline, whose timer was set earlier, fires before the next poll.
  test.each<{ why: string; fields?: Partial<LUMModelObject>; answers?: Answer[]; outcome: unknown; asked: number }>([
    { why: 'no resource', fields: { kltResourceUri: '' }, outcome: false, asked: 0 },
    { why: 'a server without https', fields: { kltBaseUri: 'ftp://render.test' }, outcome: false, asked: 0 },
    {
      why: 'a token of its own for such a server',
      fields: { authClient: undefined, authorizationToken: 'T', url: 'ftp://render.test/a' },
      outcome: false,
      asked: 0,
    },
    {
      why: 'a refused sign-in',
      fields: { authClient: { getAccessToken: async () => new LUMAuthError('access_denied', '') } },
      outcome: false,
      asked: 0,
    },
    { why: 'a preparation answered 201', answers: [201], outcome: false, asked: 1 },
    { why: 'a preparation that is cut off', answers: ['cut'], outcome: 'failed', asked: 1 },
    { why: 'a preparation without answer', answers: ['silence'], outcome: 'failed', asked: 1 },
    { why: 'a refused tree', answers: [200, 404], outcome: true, asked: 2 },
    { why: 'a poll that is cut off', answers: [200, 202, 'cut'], outcome: true, asked: 3 },
    { why: 'a tree that never gets ready', answers: [200, 202], outcome: true, asked: 1201 },
  ])('stays closed after $why', async ({ fields, answers = [], outcome, asked }) => {
    const { handler, requests, web, shown } = setUp(...answers);
    // The file comes first, so it is on the view before the web model fails, and must stay there.
    // Twenty minutes are enough to get past the ten-minute deadline.
    expect(await outcomeAfter(2 * TEN_MINUTES, handler.openModel([file('A'), web(fields)]))).toBe(outcome);
    expect(requests).toHaveLength(asked);
    expect(shown()).toEqual(['A']);
  });

  test('shares its token with the others of its server, until that refuses it', async () => {
    const { handler, getAccessToken, web } = setUp(401, 200);
    // A drawing of type "file" is neither prepared nor polled, so it signs in without using up an
    // answer. Its address ends in a slash and the other model's does not, yet both must find the
    // same token.
    const drawing = web({ modelType: 'Edges', webAPIModelType: 'file', kltBaseUri: 'https://render.test/' });
    expect(await handler.openModel([drawing, web()])).toBe(false);
    expect(drawing.url).toBe('https://render.test/plants/7/');
    expect(getAccessToken).toHaveBeenCalledTimes(1);

    // The 401 went to the preparation of the second model and removed the token from the map, so
    // this opening has to sign in again.
    expect(await handler.openModel([web()])).toBe(true);
    expect(getAccessToken).toHaveBeenCalledTimes(2);
  });

  test('shares one sign-in with another viewer of its server, for as long as one of them waits', async () => {
    const { view, getAccessToken, web } = setUp(200);
    const tokens: AccessTokens = new Map();
    const handlers = [1, 2, 3].map(() => new ModelHandler(view, tokens));
    let signal: AbortSignal | undefined;
    let answer: (token: { accessToken: string }) => void = () => {};
    // The sign-in stays open until the test calls `answer`, and `signal` is the one that tells it
    // that nobody waits any more.
    getAccessToken.mockImplementation((_, waits) => {
      signal = waits;
      return new Promise((resolve) => (answer = resolve));
    });
    const [first, second, third] = handlers.map((handler, at) => handler.openModel([web({ id: `W${at}` })]));
    // Lets all three openings reach the shared sign-in before the first one is closed. The number
    // waiting then falls from three to two, and the signal must stay quiet.
    await passTime(0);
    await handlers[0]!.closeAllModels();
    expect(await first).toBe(false);
    expect(signal!.aborted).toBe(false);
    answer({ accessToken: 'T1' });
    expect([await second, await third, getAccessToken.mock.calls.length]).toEqual([true, true, 1]);

    // With the token gone, the next opening starts a new sign-in and is the only one waiting for
    // it. Closing takes the count to zero, which aborts.
    tokens.clear();
    void handlers[1]!.openModel([web()]);
    await passTime(0);
    await handlers[1]!.closeAllModels();
    expect(signal!.aborted).toBe(true);
  });

  test.each([
    ['a newer opening', (handler: ModelHandler) => handler.openModel([file('B')]), ['B']],
    ['a closing', (handler: ModelHandler) => handler.closeAllModels(), []],
  ])('is given up after %s', async (_, interrupt, left) => {
    const { handler, requests, web, shown } = setUp(200, 202, 200);
    const opening = handler.openModel([web(), file('A')]);
    // By now the preparation and the first poll are answered and the opening pauses before the
    // second poll. The interruption falls into that pause, so the final 200 is never asked for.
    await passTime(0);
    await interrupt(handler);
    expect(await outcomeAfter(5000, opening)).toBe(false);
    expect(requests).toHaveLength(2);
    expect(shown()).toEqual(left);
  });

  test('is refreshed when its tree is ready; the others stay as they are', async () => {
    const { handler, web } = setUp(500, 200);
    const idMap = idMapOf({});
    // Neither drawing sends a request while it opens, which keeps both answers for the refresh: D1
    // gets the 500 and D2 the 200. They share one id map, so its calls count for both.
    const drawing = (id: string) => web({ id, modelType: 'Edges', webAPIModelType: 'file', idMap });
    await handler.openModel([file('A'), drawing('D1'), drawing('D2')]);
    await passTime(0);
    loadModel.mockClear();
    const onComplete = jest.fn();
    await handler.refresh(onComplete);
    expect(loadModel.mock.calls).toMatchObject([[{ id: 'D2' }]]);
    expect(idMap.RefreshMap.mock.calls).toEqual([[{ root: 1 }]]);
    expect(onComplete).toHaveBeenCalledTimes(1);
  });
});

test('a list opens with the first background that is named, and a projection holds for the models after it', async () => {
  const { handler, view } = setUp();
  const open = jest.spyOn(view.model, 'open');
  const setBackground = jest.spyOn(view.backgroundManager, 'setBackground');
  const second = file('B', { backgroundColor: 'red', cameraProjection: 'orthographic' });
  await handler.openModel([file('A'), second, file('C', { backgroundColor: 'blue' })], 'perspective');
  // Argument 0 says whether the model is the last of the list, argument 6 is the projection. C
  // names none and keeps the one from B.
  expect(open.mock.calls.map((values) => [values[0], values[6]])).toEqual([
    [false, 'perspective'],
    [false, 'orthographic'],
    [true, 'orthographic'],
  ]);
  expect(setBackground.mock.calls).toEqual([['color', 'red']]);
});

function idMapOf(ids: Record<string, number>) {
  return {
    Initialize: jest.fn(),
    SetAuth: jest.fn(),
    RefreshMap: jest.fn(),
    LookupById: async () => undefined,
    // A name that is not in `ids` gives an empty list, just as an id of 0 would.
    LookupByName: async (name) => (ids[name] ? [{ RenderId: ids[name], Range: new ZEMRange(2, 2, 2, 3, 3, 3) }] : []),
  } satisfies IdMap;
}

test('selections by moniker are looked up in the id map, and give a model without a range theirs', async () => {
  const { handler, view } = setUp();
  const selectionIds = [new ZEMSelection(1), new ZEMObjectSelection('tank'), new ZEMObjectSelection('unknown')];
  const model = file('A', { selectionIds, idMap: idMapOf({ tank: 3 }), minModelRange: undefined });
  await handler.openModel([model]);
  await passTime(0);
  // The unknown moniker finds no entry and does not show up among the selected ids. The model's
  // range comes from the tank alone, because selections given by plain id are not looked up.
  expect(view.model.all[0]?.selected).toEqual([1, 3]);
  expect(model).toMatchObject({ minModelRange: { x: 2, y: 2, z: 2 }, maxModelRange: { x: 3, y: 3, z: 3 } });
});

function aspectsModelOf(handler: ModelHandler, initialize = async () => {}) {
  const model: AspectsModel = Object.assign(file('P', { classification: 'LUMASPECTSMODEL' }), {
    url: 'https://files.test/Aspect=0',
    supportedAspects: [0, 4],
    initialAspects: [0, 4],
    initialize,
    // Calls back into the handler, as `showInitialAspects` expects. That does not wait for the
    // returned promise, so tests let time pass before they look at the aspects.
    showAspect: (aspect: number) => handler.toggleAspect(aspect, false, [model]),
    hideAspect() {},
    getActiveTargets: (aspect: number) => [`https://files.test/Aspect=${aspect}`],
  });
  return model;
}

test('a model that is closed while it finds its aspects opens none of them', async () => {
  const { handler, shown } = setUp();
  void handler.openModel([aspectsModelOf(handler, () => new Promise((done) => setTimeout(done, 1000)))]);
  await passTime(0);
  // Ends the first opening while `initialize` still has its timer running. When that fires, the
  // handler must see the aborted signal and leave aspect 4 alone.
  await handler.openModel([file('B')]);
  await passTime(1000);
  expect(shown()).toEqual(['B']);
});

test('an aspect opens beside its model the first time, is only hidden and shown afterwards, and closes with it', async () => {
  const { handler, view, shown } = setUp();
  const visible = () => view.model.visible.map(({ source }) => source.id);
  await handler.openModel([aspectsModelOf(handler)]);
  await passTime(0);
  expect(visible()).toEqual(['P', 'P_aspect4']);

  await view.model.selectObject(2);
  expect(await handler.toggleAspect(4, true)).toBe(true);
  expect(visible()).toEqual(['P']);
  await handler.toggleAspect(4, false);
  // The object selected before hiding is selected in both models again. Two loads in total prove
  // that showing the aspect did not load it a second time.
  expect(view.model.visible.map(({ selected }) => selected)).toEqual([[2], [2]]);
  expect(loadModel).toHaveBeenCalledTimes(2);

  // Aspect 5 is not among the supported ones, so the result is false, but its target opens
  // nevertheless. The closing below has to remove that one as well.
  expect(await handler.toggleAspect(5, false)).toBe(false);
  await handler.closeAllModels();
  await passTime(0);
  expect(shown()).toEqual([]);
});
