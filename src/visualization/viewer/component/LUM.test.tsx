import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { AppState, Dimensions } from 'react-native';
import { defaultViewerProperties } from '@/core/stores/defaultViewerProperties';
import { alert } from '@/device/alert';
import { clipboard } from '@/device/clipboard';
import { ModelRefused } from '@/device/view3d/state/Stage';
import { ZEMRange } from '@/device/view3d/values';
import { Log } from '@/sdk';
import { photoAlbum } from '@test/device/photoAlbum';
import { loadModel, picture, shownView } from '@test/device/view3d';
import { comeToRest, control, isProgressShown, pressControl, shownModels, tapPart } from '@test/drawing/viewerSteps';
import { controlClock } from '@test/time/controlClock';
import { LUM, LUMModelObject, LUMPropertyObject } from '..';
import type { LUMProps } from './LUMProps';

controlClock();
const view = () => shownView().state;
const getAccessToken = jest.fn(async () => ({ accessToken: 'T1' }));
const answerTreesWith = (status: number) => (global.fetch = jest.fn(async () => new Response('{}', { status })));

beforeEach(() => {
  jest.clearAllMocks();
  answerTreesWith(200);
  Dimensions.set({ window: { width: 1024, height: 768, scale: 1, fontScale: 1 } });
});

const file = (id: string, fields: object = {}, type?: string) =>
  Object.assign(new LUMModelObject(id, id, `https://files.test/${id}`, type), fields);

const web = (id: string, type?: string) =>
  Object.assign(new LUMModelObject(id, id, '', type, 'web-api'), {
    webAPIModelType: 'file',
    kltBaseUri: 'https://render.test',
    kltResourceUri: id,
    authClient: { getAccessToken },
  });

/** Draws the viewer with every tool switched on. */
async function show(given: LUMProps) {
  const viewer = createRef<LUM>();
  const props = { ...defaultViewerProperties(), fly: true, ...given };
  render(<LUM ref={viewer} {...props} />);
  await comeToRest();
  async function change(more: Partial<LUMProps>) {
    screen.rerender(<LUM ref={viewer} {...Object.assign(props, more)} />);
    await comeToRest();
  }
  return { viewer: viewer.current!, change };
}

async function openMenu() {
  if (!screen.queryByTestId('menuShade')) await pressControl('Viewer menu');
}

async function closeMenus() {
  for (const shade of screen.queryAllByTestId('menuShade')) fireEvent.press(shade);
  await comeToRest();
}

async function choose(entry: string) {
  await openMenu();
  await pressControl(entry);
}

async function chooseModel(name: string) {
  await choose('Models');
  await pressControl(name);
}

async function offeredTools() {
  await openMenu();
  const tools = ['Home', 'Set Home', 'Clip', 'Measure', 'Fly', 'Isolate', 'Undo', 'Snapshot', 'Refresh', 'Layers'];
  const offered = tools.filter((tool) => control(tool));
  await closeMenus();
  return offered.join(', ');
}

describe('which tools are offered', () => {
  const solid = 'Home, Set Home, Clip, Measure, Fly, Isolate, Undo, Snapshot';
  test.each([
    ['a file', () => file('A'), solid],
    ['a web model', () => web('A'), `${solid}, Refresh`],
    ['a drawing in a file', () => file('A', {}, 'Edges'), 'Home, Undo, Snapshot'],
    [
      'a list that ends with a web drawing',
      () => [file('A'), web('B', 'Edges')],
      'Home, Undo, Snapshot, Refresh, Layers',
    ],
  ])('for %s', async (_, entry, tools) => {
    await show({ models: [entry()] });
    expect(await offeredTools()).toBe(tools);
  });

  test('a switch that comes after the model is judged by that model, and a function takes its place', async () => {
    const { change } = await show({ models: [web('A', 'Edges')], clip: false, home: false });
    const home = jest.fn();
    await change({ clip: true, home, undo: false });
    expect(await offeredTools()).toBe('Home, Snapshot, Refresh, Layers');
    await pressControl('Home');
    expect(home.mock.contexts).toMatchObject([{ isUXActive: true }]);
    expect(shownView().callsOf('camera.goHome')).toEqual([]);
  });

  test("a host's command shows for the models that it suits", async () => {
    const callbackHandler = jest.fn();
    const command = {
      commandId: 'c',
      commandText: 'Explode',
      commandIcon: 'star',
      modelDimensions: 0,
      callbackHandler,
    };
    await show({ models: [file('Solid'), file('Flat', {}, 'Edges')], customCommands: [command] });
    await choose('Explode');
    expect(callbackHandler).toHaveBeenCalledTimes(1);
    await chooseModel('Flat');
    await openMenu();
    expect(control('Explode')).toBeUndefined();
  });

  test('the main menu is there only when it has something of its own', async () => {
    const props = { models: [file('A')], home: true, levels: false };
    render(<LUM {...props} />);
    await comeToRest();
    expect(control('Viewer menu')).toBeUndefined();
    screen.rerender(<LUM {...props} resetHome />);
    await pressControl('Viewer menu');
    expect(control('Models')).toBeDefined();
    screen.rerender(<LUM {...props} />);
    await comeToRest();
    expect(control('Settings')).toBeUndefined();
  });
});

describe('opening', () => {
  test('another model ends tools, selection and history, and the host hears of the one that was closed', async () => {
    const [first, second] = [file('A'), file('B')];
    const [modelOpened, modelClosed] = [jest.fn(), jest.fn()];
    const { change } = await show({ models: [first, second], modelOpened, modelClosed });
    expect(shownModels()).toEqual([]);
    await chooseModel('A');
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
    expect(modelClosed.mock.calls).toEqual([[first]]);
    expect(modelOpened.mock.calls).toEqual([[first], [second]]);
    expect(second.maxModelRange).toEqual({ x: 5, y: 1, z: 1 });
  });

  test.each([
    [
      'a file that cannot be read',
      () => loadModel.mockRejectedValueOnce(new Error('broken')).mockRejectedValueOnce(new Error('broken')),
      () => [file('A'), file('B')],
    ],
    ['a refused tree', () => answerTreesWith(404), () => [web('A')]],
    ['a sign-in that throws', () => getAccessToken.mockRejectedValueOnce(new Error('lost')), () => [web('A')]],
  ])('%s ends the progress bar, and is told once', async (_, arrange, models) => {
    jest.spyOn(Log, 'error').mockImplementation();
    arrange();
    const openFailed = jest.fn();
    await show({ models: [models()], openFailed });
    expect([isProgressShown(), shownModels()]).toEqual([false, []]);
    expect(openFailed).toHaveBeenCalledTimes(1);
  });

  test('an opening that is replaced or left polls no more, tells nothing and leaves the progress bar alone', async () => {
    const polls = answerTreesWith(202);
    const openFailed = jest.fn();
    const { viewer } = await show({ models: [web('A')], openFailed });
    act(() => void viewer.OpenModel([web('B')]));
    polls.mockClear();
    await comeToRest();
    expect(isProgressShown()).toBe(true);
    expect(JSON.stringify(polls.mock.calls)).not.toContain('/A/');

    screen.unmount();
    polls.mockClear();
    await comeToRest();
    expect(polls).not.toHaveBeenCalled();
    expect(openFailed).not.toHaveBeenCalled();
  });

  test('a token with which the model itself is refused is not used again', async () => {
    loadModel.mockRejectedValueOnce(new ModelRefused(401));
    await show({ models: [web('A'), web('B')] });
    for (const name of ['A', 'B', 'A']) await chooseModel(name);
    expect(getAccessToken).toHaveBeenCalledTimes(2);
  });

  test.each([
    ['succeeds', () => {}, 2, 0],
    ['finds no tree', () => answerTreesWith(500), 1, 1],
    ['has an expired token', () => answerTreesWith(401), 1, 1],
    ['has no connection', () => answerTreesWith(200).mockRejectedValue(new Error('lost')), 1, 1],
    ['cannot fetch the model', () => loadModel.mockRejectedValueOnce(new Error('lost')), 2, 1],
  ])('a refresh that %s ends its progress bar, and the model stays', async (_, arrange, downloads, failures) => {
    const openFailed = jest.fn();
    await show({ models: [web('A')], openFailed });
    answerTreesWith(202);
    await choose('Refresh');
    expect(isProgressShown()).toBe(true);
    answerTreesWith(200);
    arrange();
    await comeToRest();
    expect([isProgressShown(), shownModels()]).toEqual([false, ['A']]);
    expect(loadModel).toHaveBeenCalledTimes(downloads);
    expect(openFailed).toHaveBeenCalledTimes(failures);
  });

  test('each failed refresh is told once, and one that the user has left is not told', async () => {
    const openFailed = jest.fn();
    await show({ models: [[web('A'), web('B')]], openFailed });
    for (const times of [1, 2]) {
      loadModel.mockRejectedValueOnce(new Error('lost')).mockRejectedValueOnce(new Error('lost'));
      await choose('Refresh');
      expect(openFailed).toHaveBeenCalledTimes(times);
    }
    answerTreesWith(202);
    await choose('Refresh');
    screen.unmount();
    await comeToRest();
    expect(openFailed).toHaveBeenCalledTimes(2);
  });

  test('a refresh leaves the progress bar to an opening that is under way', async () => {
    answerTreesWith(202);
    await show({ models: [web('A')] });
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
    answerTreesWith(200);
    await comeToRest();
    expect([isProgressShown(), shownModels()]).toEqual([false, []]);
  });
});

describe('the view', () => {
  test.each([
    ['its own range', new ZEMRange(), { minx: 2, maxx: 3 }],
    ["the id map's range", new ZEMRange(7, 0, 0, 8, 0, 0), { minx: 7, maxx: 8 }],
  ])('a tap selects the part with %s, and a tap beside it clears that', async (_, Range, range) => {
    const identity = { Name: 'Valve', Range };
    const idMap = { Initialize() {}, SetAuth() {}, LookupById: async () => identity };
    const selectionChanged = jest.fn();
    await show({ models: [file('A', { idMap })], selectionChanged });
    await tapPart(2);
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
    for (const locateRadius of [0, 20, -3]) await change({ locateRadius });
    expect(shownView().callsOf('model.setLocateRadius')).toEqual([[7], [1], [15], [0]]);
  });

  test('it is drawn again when the app comes back', async () => {
    await show({ models: [] });
    const listener = jest.mocked(AppState.addEventListener).mock.lastCall![1];
    (['inactive', 'background', 'active', 'active'] as const).forEach((state) => listener(state));
    expect(shownView().callsOf('model.commitCameraChanges')).toEqual([[1]]);
  });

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

describe('tools', () => {
  test('without a model they do not start', async () => {
    await show({ models: [] });
    for (const tool of ['Clip', 'Measure', 'Fly']) await choose(tool);
    expect(view().tools.filter(({ isActive }) => isActive)).toEqual([]);
  });

  test('a plane is hidden and shown again, with or without being selected', async () => {
    await show({ models: [file('A')] });
    await pressControl('Clip');
    expect(shownView().callsOf('clipPlanes.start')).toMatchObject([[{ x: 0 }, { x: 5 }]]);
    const afterPress = async () => (await pressControl('Delete Plane'), view().clipPlanes?.isPlaneEnabled(3));
    act(() => shownView().tapPlane(3));
    expect([await afterPress(), await afterPress(), await afterPress()]).toEqual([false, true, false]);
    act(() => shownView().tapPlane(3));
    expect(await afterPress()).toBe(true);
  });

  test('one bar is open at a time; with none open, each running tool has its round button', async () => {
    const shown = () => ['Invert', 'Trash', 'Clip tools', 'Measure tools'].filter((name) => control(name));
    await show({ models: [file('A')] });
    await pressControl('Clip');
    await pressControl('Measure');
    expect(shown()).toEqual(['Trash', 'Measure tools']);
    await pressControl('Measure tools');
    expect(shown()).toEqual(['Clip tools', 'Measure tools']);
    await pressControl('Clip tools');
    expect(shown()).toEqual(['Invert', 'Clip tools']);
    await pressControl('Clip');
    await pressControl('Measure');
    expect(shown()).toEqual([]);
  });

  test('hidden measurements take no points, and go on as before when they are shown again', async () => {
    await show({ models: [file('A')] });
    const placing = () => [
      view().measurement?.pointPlacementMode,
      control('Place Point')?.props.accessibilityState.selected,
    ];
    await pressControl('Measure');
    await pressControl('Hide');
    await pressControl('Place Point');
    expect([view().measurement?.visible, ...placing()]).toEqual([false, true, false]);
    await pressControl('Hide');
    expect(placing()).toEqual([true, true]);
    await pressControl('Place Point');
    expect(placing()).toEqual([false, false]);
  });

  test('flying closes the menu, and ends at the second choice', async () => {
    await show({ models: [file('A')] });
    await choose('Fly');
    expect([view().flyNavigation?.isActive, control('Settings')]).toEqual([true, undefined]);
    await choose('Fly');
    expect(view().flyNavigation?.isActive).toBe(false);
  });

  test('isolating needs a selected part, and holds two settings while it runs', async () => {
    await show({ models: [file('A')] });
    await openMenu();
    expect(control('Isolate')).toBeDisabled();
    await tapPart(1);
    await choose('Isolate');
    await choose('Settings');
    expect(control('Transparency', 'switch')).toBeDisabled();
    expect(control('Gradient Background', 'switch')).toBeDisabled();
    expect(control('Outline', 'switch')).toBeEnabled();
  });

  test.each([
    ['saved', async () => true, [['snapshot saved to camera album']]],
    ['not allowed', async () => false, []],
    ['not written', () => Promise.reject(new Error('full')), []],
  ])('a snapshot that is %s', async (_, add, alerts) => {
    jest.spyOn(Log, 'error').mockImplementation();
    const showAlert = jest.spyOn(alert, 'show').mockResolvedValue();
    photoAlbum.add.mockImplementationOnce(add);
    await show({ models: [file('A')] });
    await openMenu();
    jest.setSystemTime(new Date(2021, 2, 5, 9, 7, 3));
    await pressControl('Snapshot');
    expect(photoAlbum.add.mock.calls).toEqual([['snapshot_5-3-2021_9-7-3.png', picture]]);
    expect(showAlert.mock.calls).toEqual(alerts);
  });

  test('the layers are those of the chosen sheet, and go one by one or all at once', async () => {
    const checked = () =>
      ['All Layers', 'Walls', 'Pipes', 'Notes'].filter((name) =>
        screen.queryByRole('checkbox', { name, checked: true }),
      );
    await show({ models: [web('Drawing', 'Edges'), file('Solid')] });
    await chooseModel('Drawing');
    await pressControl('Layers');
    await pressControl('Pipes', 'checkbox');
    expect(checked()).toEqual(['Walls']);
    await pressControl('All Layers', 'checkbox');
    expect(checked()).toEqual(['All Layers', 'Walls', 'Pipes']);
    await pressControl('All Layers', 'checkbox');
    expect(checked()).toEqual([]);
    await pressControl('Back');

    await pressControl('Sheets');
    await pressControl('Section');
    expect(control('Section')).toBeSelected();
    await pressControl('Back');
    await pressControl('Layers');
    expect(checked()).toEqual(['All Layers', 'Walls', 'Notes']);
    await pressControl('Back');

    await chooseModel('Solid');
    await openMenu();
    expect(control('Document')).toBeUndefined();
    expect(control('Set Home')).toBeEnabled();
  });
});

describe('settings', () => {
  test.each([
    ['Anti-Aliasing', ['model.enableEffects', ['anti-alias']], ['model.disableEffects', ['anti-alias']]],
    ['Outline', ['model.enableEffects', ['outline']], ['model.disableEffects', ['outline']]],
    [
      'Ambient Occlusion',
      ['model.enableEffects', ['ambient-occlusion']],
      ['model.disableEffects', ['ambient-occlusion']],
    ],
    ['Transparency', ['model.enablePreferences', ['transparency']], ['model.disablePreferences', ['transparency']]],
    ['Optimize Navigation', ['camera.enableOptimizedNavigation'], ['camera.disableOptimizedNavigation']],
    ['Fly-To', ['camera.disableFlyTo'], ['camera.enableFlyTo']],
    ['Display Axis', ['viewAxis.display', true], ['viewAxis.display', false]],
  ])('"%s" reaches the view, and nothing else does', async (label, ...calls) => {
    await show({ models: [file('A')] });
    await choose('Settings');
    shownView().calls.length = 0;
    await pressControl(label, 'switch');
    await pressControl(label, 'switch');
    expect(shownView().calls).toEqual(calls);
  });

  test("the gradient gives way to the background before it, but never to another model's", async () => {
    const background = () => view().backgroundManager.getBackground();
    const { change } = await show({ models: [file('A', { backgroundColor: 'red' })] });
    await choose('Settings');
    await pressControl('Gradient Background', 'switch');
    await change({ backgroundUrlPath: 'other sky' });
    expect(background()).toBe('other sky');
    await pressControl('Gradient Background', 'switch');
    expect(background()).toBe('red');

    await pressControl('Gradient Background', 'switch');
    await change({ models: [file('B', { backgroundColor: 'blue' })] });
    expect(background()).toBe('blue');
    expect(control('Gradient Background', 'switch')).not.toBeChecked();
  });

  test("the projection is the model's, then the user's, and stays for a model that names none", async () => {
    const { change } = await show({ models: [file('A', { cameraProjection: 'orthographic' })] });
    await choose('Settings');
    await pressControl('Projection Mode');
    expect(control('Orthographic', 'radio')).toBeChecked();
    await change({ models: [file('B')] });
    expect(view().camera.projection).toBe('orthographic');
    await pressControl('Perspective', 'radio');
    expect(view().camera.projection).toBe('perspective');
  });

  test('the information page tells of the model, and is copied', async () => {
    const setText = jest.spyOn(clipboard, 'setText').mockResolvedValue();
    await show({ models: [file('Station')] });
    await choose('Settings');
    await pressControl('Information');
    fireEvent.press(screen.getByRole('button', { name: /^Copy/ }));
    expect(setText.mock.lastCall?.[0]).toContain('Name \nStation \nParts \n3 \n');
  });

  test('aspects get a page, whose switches reach the model each time', async () => {
    const [showAspect, hideAspect] = [jest.fn(), jest.fn()];
    const aspects = {
      supportedAspects: [4, 5, 1],
      initialAspects: [5],
      initialize: async () => {},
      showAspect,
      hideAspect,
    };
    const { change } = await show({ models: [file('A', { classification: 'LUMASPECTSMODEL', ...aspects })] });
    await choose('Settings');
    await pressControl('Aspects');
    for (const label of ['Detailed Physical', 'Insulation', 'Detailed Physical']) await pressControl(label, 'switch');
    expect([showAspect.mock.calls.flat(), hideAspect.mock.calls.flat()]).toEqual([
      [5, 4],
      [5, 4],
    ]);
    await change({ models: [file('B')] });
    expect(control('Aspects')).toBeUndefined();
  });

  test('a new language relabels everything and resets the effects; one without a table changes nothing', async () => {
    const { change } = await show({ models: [file('A')], language: 'fr-FR' });
    await choose('Settings');
    await pressControl('Outline', 'switch');
    await pressControl('Display Axis', 'switch');
    await change({ language: 'de-DE-TEST' });
    await change({ language: 'fr-FR' });
    expect(control('Outline Deutsche', 'switch')).not.toBeChecked();
    expect(control('Fly-To Deutsche', 'switch')).toBeChecked();
    expect(control('Display Axis Deutsche', 'switch')).toBeChecked();
    expect(view().model.looks.size).toBe(0);
  });
});
