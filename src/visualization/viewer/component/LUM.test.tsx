/*
 * Tests the viewer through what the user sees, what the host is told and which calls reach the
 * view. Each test prepares the answers of the server, the sign-in or the model loader, renders
 * with show, acts through the controls, and lets waiting work end with comeToRest. Answers queued
 * before show meet the opening, those queued after it meet a refresh, so the order of these lines
 * decides what is tested. The first group covers opening, refreshing and closing; the second
 * covers selection, camera and redrawing.
 */
import { act, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { pause } from '@/device/basics';
import { ModelFault } from '@/device/view3d/state/Stage';
import { ZEMRange } from '@/device/view3d/values';
import { Log } from '@/sdk';
import { loadModel, shownView, station } from '@test/device/view3d';
import {
  answerTreesWith,
  choose,
  chooseModel,
  file,
  getAccessToken,
  openMenu,
  prepareViewerTests,
  show,
  view,
  web,
} from '@test/drawing/drawViewer';
import { comeToRest, control, isProgressShown, pressControl, shownModels, tapPart } from '@test/drawing/viewerSteps';
import { LUMPropertyObject } from '..';
import type { AccessTokens } from '../models/RenderingServers';

prepareViewerTests();

describe('opening', () => {
  test('another model ends tools, selection and history, and the host hears of the one that was closed', async () => {
    const [first, second] = [file('A'), file('B')];
    const [modelOpened, modelClosed] = [jest.fn(), jest.fn()];
    const { change } = await show({ models: [first, second], modelOpened, modelClosed });
    // With two entries to choose from, nothing opens by itself.
    expect(shownModels()).toEqual([]);
    await chooseModel('A');
    // The tap makes a selection, the drag a step of history, and Clip starts a tool: three things
    // that must not outlive model A.
    await tapPart(2);
    act(() => shownView().drag());
    await pressControl('Clip');
    await change({ properties: new LUMPropertyObject('Valve 7', {}, []) });
    expect(screen.getByText('Valve 7')).toBeVisible();

    await chooseModel('B');
    expect(shownModels()).toEqual(['B']);
    expect([control('Invert'), screen.queryByText('Valve 7')]).toEqual([undefined, null]);
    await openMenu();
    expect(control('Undo')).toBeDisabled();
    // Each inner array holds the arguments of one call, so A was closed once and B not at all.
    expect(modelClosed.mock.calls).toEqual([[first]]);
    expect(modelOpened.mock.calls).toEqual([[first], [second]]);
    expect(second.maxModelRange).toEqual({ x: 5, y: 1, z: 1 });
  });

  // The arrangements and models are functions because the table is built while the tests are being
  // collected, before any of them runs. The first row queues two rejections, one for each of its
  // two files.
  test.each([
    [
      'a file that cannot be read',
      () => loadModel.mockRejectedValueOnce(new Error('broken')).mockRejectedValueOnce(new Error('broken')),
      () => [file('A'), file('B')],
    ],
    ['a refused tree', () => answerTreesWith(404), () => [web('A')]],
    ['a sign-in that throws', () => getAccessToken.mockRejectedValueOnce(new Error('lost')), () => [web('A')]],
  ])('%s ends the progress bar, and is told once', async (_, arrange, models) => {
    // Keeps the expected errors out of the test output.
    jest.spyOn(Log, 'error').mockImplementation();
    arrange();
    const openFailed = jest.fn();
    await show({ models: [models()], openFailed });
    expect([isProgressShown(), shownModels()]).toEqual([false, []]);
    // Both files of the first row belong to one entry, so two failures still make one call.
    expect(openFailed).toHaveBeenCalledTimes(1);
  });

  // The answer 202 keeps a tree in preparation, so an opening goes on polling until something ends
  // it.
  test('an opening that is replaced or left polls no more, tells nothing and leaves the progress bar alone', async () => {
    const polls = answerTreesWith(202);
    const openFailed = jest.fn();
    const { viewer } = await show({ models: [web('A')], openFailed });
    act(() => void viewer.OpenModel([web('B')]));
    // Forgets the polls that A made while it was still wanted; what is recorded from here on must
    // concern B alone.
    polls.mockClear();
    await comeToRest();
    // B is still waiting, so the end of A must not have taken the bar away.
    expect(isProgressShown()).toBe(true);
    expect(JSON.stringify(polls.mock.calls)).not.toContain('/A/');

    screen.unmount();
    polls.mockClear();
    await comeToRest();
    expect(polls).not.toHaveBeenCalled();
    expect(openFailed).not.toHaveBeenCalled();
  });

  // In the first row T0 is refused, the sign-in brings T1, and the second download succeeds. In
  // the second the sign-in comes first, and the refusal of its fresh token is final. In the third
  // T0 and T1 are both refused, and no second sign-in follows.
  test.each([
    { token: 'of another viewer that has run out', known: true, refusals: 1, signIns: 1, failures: 0 },
    { token: 'that is new', known: false, refusals: 1, signIns: 1, failures: 1 },
    { token: 'whose successor is refused too', known: true, refusals: 2, signIns: 1, failures: 1 },
  ])('a model refused with a token $token costs $signIns sign-in', async ({ known, refusals, signIns, failures }) => {
    const accessTokens: AccessTokens = new Map(known ? [['https://render.test/', { accessToken: 'T0' }]] : []);
    for (let count = 0; count < refusals; count += 1) loadModel.mockRejectedValueOnce(new ModelFault('refused', 401));
    const openFailed = jest.fn();
    await show({ models: [web('A')], accessTokens, openFailed });
    expect(getAccessToken).toHaveBeenCalledTimes(signIns);
    expect(openFailed.mock.calls).toEqual(Array(failures).fill(['refused']));
    // A refused token must leave the shared map, or other viewers would go on using it. After a
    // success the map holds the new one.
    expect([...accessTokens.values()]).toEqual(failures ? [] : [{ accessToken: 'T1' }]);
  });

  test('a preparation refused with a token that has run out is asked for once more, after a sign-in', async () => {
    const accessTokens: AccessTokens = new Map([['https://render.test/', { accessToken: 'T0' }]]);
    // Searches all headers, whichever one carries the token: T0 gets 401, its successor 200.
    global.fetch = async (_, { headers } = {}) =>
      new Response('{}', { status: JSON.stringify(headers).includes('T0') ? 401 : 200 });
    await show({ models: [web('A')], accessTokens });
    expect(shownModels()).toEqual(['A']);
  });

  test('a drawing without a menu of sheets leaves "Set Home" to the next model', async () => {
    await show({ models: [file('Flat', {}, 'Edges'), file('Solid')], sheets: false });
    // "Set Home" is for 3D models only, so the drawing goes first: anything it left disabled would
    // show on the solid.
    for (const name of ['Flat', 'Solid']) await chooseModel(name);
    await openMenu();
    expect(control('Set Home')).toBeEnabled();
  });

  // The downloads include the one of the opening. So 1 means that the refresh ended before it
  // fetched a model, and 2 that it got as far as the download.
  test.each([
    ['succeeds', () => {}, 2, 0],
    ['finds no tree', () => answerTreesWith(500), 1, 1],
    ['has an expired token', () => answerTreesWith(401), 1, 1],
    ['has no connection', () => answerTreesWith(200).mockRejectedValue(new Error('lost')), 1, 1],
    ['cannot fetch the model', () => loadModel.mockRejectedValueOnce(new Error('lost')), 2, 1],
  ])('a refresh that %s ends its progress bar, and the model stays', async (_, arrange, downloads, failures) => {
    const refreshFailed = jest.fn();
    await show({ models: [web('A')], refreshFailed });
    // Holds the refresh at its tree, so that the progress bar can be seen before the outcome is
    // decided.
    answerTreesWith(202);
    await choose('Refresh');
    expect(isProgressShown()).toBe(true);
    answerTreesWith(200);
    // Comes after the answer 200, which it may replace.
    arrange();
    await comeToRest();
    expect([isProgressShown(), shownModels()]).toEqual([false, ['A']]);
    expect(loadModel).toHaveBeenCalledTimes(downloads);
    expect(refreshFailed).toHaveBeenCalledTimes(failures);
  });

  // The sign-ins include the one of the opening, so 2 means one for the refresh. In the last row
  // T2 is refused as well, which is told as a failure and brings no third sign-in.
  test.each([
    { refusing: 'tree', signIns: 2, failures: 0 },
    { refusing: 'model', signIns: 2, failures: 0 },
    { refusing: 'model, twice', signIns: 2, failures: 1 },
  ])('a refresh whose token is refused by the $refusing signs in once', async ({ refusing, signIns, failures }) => {
    const refreshFailed = jest.fn();
    await show({ models: [web('A')], refreshFailed });
    getAccessToken.mockResolvedValueOnce({ accessToken: 'T2' });
    // Only the first request gets 401; the repeated one finds the 200 beneath it.
    if (refusing === 'tree') answerTreesWith(200).mockResolvedValueOnce(new Response('', { status: 401 }));
    else loadModel.mockRejectedValueOnce(new ModelFault('refused', 401));
    if (refusing === 'model, twice') loadModel.mockRejectedValueOnce(new ModelFault('refused', 401));
    await choose('Refresh');
    expect(getAccessToken).toHaveBeenCalledTimes(signIns);
    expect(loadModel.mock.lastCall).toMatchObject([{ token: 'T2' }]);
    expect([isProgressShown(), refreshFailed.mock.calls.length]).toEqual([false, failures]);
  });

  test('after a refresh "Clip" stands around the new model, and its new parts are counted', async () => {
    await show({ models: [web('A')] });
    const [part] = station.parts;
    // One part more than before, and bounds that reach 9 along x. Queued after show, so the
    // opening still gets the plain station.
    const grown = { ...station, parts: [...station.parts, part!], bounds: { min: [0, 0, 0], max: [9, 1, 1] } };
    loadModel.mockResolvedValueOnce(grown as typeof station);
    await choose('Refresh');
    await pressControl('Clip');
    // A box still built around the old model would not reach 9.
    expect(view().clipPlanes!.box.max).toEqual([9, 1, 1]);
    await choose('Settings');
    await pressControl('Information');
    expect(screen.getByText('4')).toBeVisible();
  });

  test('each failed refresh is told once, and one that the user has left is not told', async () => {
    const refreshFailed = jest.fn();
    await show({ models: [[web('A'), web('B')]], refreshFailed });
    // Both downloads fail in each round, yet the total grows by one: 1 after the first refresh, 2
    // after the second. That also shows that a new refresh may report again.
    for (const times of [1, 2]) {
      loadModel.mockRejectedValueOnce(new Error('lost')).mockRejectedValueOnce(new Error('lost'));
      await choose('Refresh');
      expect(refreshFailed).toHaveBeenCalledTimes(times);
    }
    // Held in preparation and then left by unmounting, so the total has to stay at 2.
    answerTreesWith(202);
    await choose('Refresh');
    screen.unmount();
    await comeToRest();
    expect(refreshFailed).toHaveBeenCalledTimes(2);
  });

  // The two downloads take 10 and 20 seconds and start together. After 10 the older refresh ends
  // and must leave the bar; after 20 the latest ends and takes it away.
  test('the progress bar stays until the latest of two refreshes has ended', async () => {
    await show({ models: [web('A')] });
    for (const millis of [10_000, 20_000]) loadModel.mockReturnValueOnce(pause(millis).then(() => station));
    await choose('Refresh');
    await choose('Refresh');
    for (const isShown of [true, false]) {
      await act(() => jest.advanceTimersByTimeAsync(10_000));
      expect(isProgressShown()).toBe(isShown);
    }
  });

  test('a refresh leaves the progress bar to an opening that is under way', async () => {
    answerTreesWith(202);
    await show({ models: [web('A')] });
    // Pressed while the opening shows its bar; the refresh gives way, and the bar goes when the
    // opening ends.
    await choose('Refresh');
    expect(isProgressShown()).toBe(true);
    answerTreesWith(200);
    await comeToRest();
    expect([isProgressShown(), shownModels()]).toEqual([false, ['A']]);
  });

  test('closing all models ends the opening that is under way, and its progress bar', async () => {
    answerTreesWith(202);
    const { viewer } = await show({ models: [[file('A'), web('B')]] });
    act(() => void viewer.OpenModel([web('C')]));
    await act(() => viewer.CloseAllModels());
    // From here a poll that was still running would succeed and bring its model into view.
    answerTreesWith(200);
    await comeToRest();
    expect([isProgressShown(), shownModels()]).toEqual([false, []]);
  });
});

describe('the view', () => {
  // An empty range in the id map falls back to the part's own, 2 to 3 along x; a filled one, 7 to
  // 8, is used instead.
  test.each([
    ['its own range', new ZEMRange(), { minx: 2, maxx: 3 }],
    ["the id map's range", new ZEMRange(7, 0, 0, 8, 0, 0), { minx: 7, maxx: 8 }],
  ])('a tap selects the part with %s, and a tap beside it clears that', async (_, Range, range) => {
    const identity = { Name: 'Valve', Range };
    const idMap = { Initialize() {}, SetAuth() {}, LookupById: async () => identity };
    const selectionChanged = jest.fn();
    await show({ models: [file('A', { idMap })], selectionChanged });
    await tapPart(2);
    // Without a number the tap hits no part, which the host hears as graphicId -1.
    await tapPart();
    expect(shownView().callsOf('model.selectObject')[0]?.[2]).toMatchObject(range);
    expect(selectionChanged.mock.calls).toMatchObject([
      [{ graphicId: 2, extraData: { oidPath: 'V-7|body', ObjectIdentity: identity } }],
      [{ graphicId: -1 }],
    ]);
  });

  test('a part of a model that is neither parametric nor a drawing is not selected', async () => {
    await show({ models: [file('A', {}, '3DTiles')] });
    await tapPart(2);
    expect(view().model.hasSelection).toBe(false);
  });

  test('the locate radius is kept within its limits', async () => {
    const { change } = await show({ models: [], locateRadius: 7 });
    // Traced through the viewer: 7 stays, 0 counts as not given and becomes 1, 20 is cut to 15,
    // and -3 is raised to 0.
    for (const locateRadius of [0, 20, -3]) await change({ locateRadius });
    expect(shownView().callsOf('model.setLocateRadius')).toEqual([[7], [1], [15], [0]]);
  });

  test('it is drawn again when the app comes back', async () => {
    await show({ models: [] });
    const listener = jest.mocked(AppState.addEventListener).mock.lastCall![1];
    // Only the step from background to active draws again. The second active follows another
    // active and adds nothing.
    (['inactive', 'background', 'active', 'active'] as const).forEach((state) => listener(state));
    expect(shownView().callsOf('model.commitCameraChanges')).toEqual([[1]]);
  });

  // The home is set at turn 10 in orthographic. The later drag and the change to perspective must
  // both be undone by "Home", while "Reset Home" returns to the isometric start in perspective.
  test('undo and redo follow its history, and home has a projection of its own', async () => {
    await show({ models: [file('A')] });
    act(() => shownView().drag(10));
    await choose('Undo');
    expect([view().stage.rig.pose, control('Undo')?.props.accessibilityState.disabled]).toEqual(['isometric', true]);
    await choose('Redo');
    await act(() => view().camera.setCameraProjection('orthographic'));
    await choose('Set Home');
    act(() => shownView().drag(20));
    await act(() => view().camera.setCameraProjection('perspective'));

    await choose('Home');
    expect([view().stage.rig.pose, view().camera.projection]).toEqual(['isometric, turn 10 0', 'orthographic']);
    await choose('Reset Home');
    expect([view().stage.rig.pose, view().camera.projection]).toEqual(['isometric', 'perspective']);
  });
});
