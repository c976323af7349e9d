/*
 * Draws the viewer with models that the tests describe, works its controls by name, and checks
 * both what is on screen and what the simulated 3D view was told. The first group is about which
 * tools appear for which models and host props, the second about how the tools behave once they
 * are pressed. A typical test shows models, presses or chooses a control, and then reads the
 * controls and the view. The steps within a test build on one another, because an open menu, a
 * running tool or a selected part carries over to the next press.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { alert } from '@/device/alert';
import { Log } from '@/sdk';
import { photoAlbum } from '@test/device/photoAlbum';
import { drawing, loadModel, picture, shownView } from '@test/device/view3d';
import {
  choose,
  chooseModel,
  closeMenus,
  file,
  openMenu,
  prepareViewerTests,
  show,
  view,
  web,
} from '@test/drawing/drawViewer';
import { comeToRest, control, pressControl, tapPart } from '@test/drawing/viewerSteps';
import { LUM } from '..';

prepareViewerTests();

/**
 * Gives the names in the order of the list here, not in the order on screen, so results compare as
 * plain text. A tool outside the list, such as Reset Home, goes unnoticed. The menus are closed
 * again so that the next step starts without one.
 */
async function offeredTools() {
  await openMenu();
  const tools = ['Home', 'Set Home', 'Clip', 'Measure', 'Fly', 'Isolate', 'Undo', 'Snapshot', 'Refresh', 'Layers'];
  const offered = tools.filter((tool) => control(tool));
  await closeMenus();
  return offered.join(', ');
}

describe('which tools are offered', () => {
  const solid = 'Home, Set Home, Clip, Measure, Fly, Isolate, Undo, Snapshot';
  // The entries are functions, so the models are made while the test runs. In the last row the
  // drawing comes last, and `offerFor` goes by the last open model: the solid before it does not
  // bring Clip or Measure back.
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
    // An entry can itself be a list, which makes `models` a list within a list for the last row.
    await show({ models: [entry()] });
    expect(await offeredTools()).toBe(tools);
  });

  test('a switch that comes after the model is judged by that model, and a function takes its place', async () => {
    const { change } = await show({ models: [web('A', 'Edges')], clip: false, home: false });
    const home = jest.fn();
    // Clip is switched on but does not suit a drawing, so it stays out. Home appears because the
    // host's function replaces `false`, and Undo goes.
    await change({ clip: true, home, undo: false });
    expect(await offeredTools()).toBe('Home, Snapshot, Refresh, Layers');
    await pressControl('Home');
    // `mock.contexts` holds the `this` of each call, so the host's function must run once, on an
    // object that carries `isUXActive`.
    expect(home.mock.contexts).toMatchObject([{ isUXActive: true }]);
    // The host's function replaces the built-in action and does not run beside it.
    expect(shownView().callsOf('camera.goHome')).toEqual([]);
  });

  test("a host's command shows for the models that it suits", async () => {
    const callbackHandler = jest.fn();
    // There is no `accessProtocol` here, which `suits` takes as ALL, so the dimensions alone
    // decide.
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
    // Rendered without `show`, so that the viewer gets these props and no others.
    render(<LUM {...props} />);
    await comeToRest();
    expect(control('Viewer menu')).toBeUndefined();
    screen.rerender(<LUM {...props} resetHome />);
    // The menu stays open from here, so the last rerender has to take away an open menu, not just
    // its button.
    await pressControl('Viewer menu');
    expect(control('Models')).toBeDefined();
    screen.rerender(<LUM {...props} />);
    await comeToRest();
    expect(control('Settings')).toBeUndefined();
  });
});

describe('tools', () => {
  test('without a model they do not start', async () => {
    await show({ models: [] });
    for (const tool of ['Clip', 'Measure', 'Fly']) await choose(tool);
    // Choosing a tool without a model must leave the view's own tools inactive as well.
    expect(view().tools.filter(({ isActive }) => isActive)).toEqual([]);
  });

  test('planes that were started while the model was loading stand around it once it is there', async () => {
    let arrive = () => {};
    const load = loadModel.getMockImplementation()!;
    // The load stays pending until `arrive` is called, and then gives what the usual mock gives.
    // `load` is read beforehand because this override is used up by one call. `arrive` does
    // something only once the viewer has asked for the model.
    loadModel.mockImplementationOnce((source) => new Promise((loaded) => (arrive = () => loaded(load(source)))));
    await show({ models: [file('A')] });
    await pressControl('Clip');
    arrive();
    await comeToRest();
    // Clip was pressed before there were any bounds, so the box must have been set when the model
    // came.
    expect(view().clipPlanes?.box).toEqual(view().model.bounds);
    expect(control('Invert')).toBeDefined();
  });

  test('a plane is hidden and shown again, with or without being selected', async () => {
    await show({ models: [file('A')] });
    await pressControl('Clip');
    expect(shownView().callsOf('clipPlanes.start')).toMatchObject([[{ x: 0 }, { x: 5 }]]);
    // The comma expression presses first and then reads whether plane 3 is enabled.
    const afterPress = async () => (await pressControl('Delete Plane'), view().clipPlanes?.isPlaneEnabled(3));
    act(() => shownView().tapPlane(3));
    // The awaits in the array run one after another, so each press starts from the state that the
    // last one left: on, then false, true, false.
    expect([await afterPress(), await afterPress(), await afterPress()]).toEqual([false, true, false]);
    act(() => shownView().tapPlane(3));
    // The third press left the plane hidden, so this one, after a second tap on the plane, shows
    // it again.
    expect(await afterPress()).toBe(true);
  });

  test('one bar is open at a time; with none open, each running tool has its round button', async () => {
    // Invert stands for the open clip bar and Trash for the open measure bar; the other two names
    // are the round buttons.
    const shown = () => ['Invert', 'Trash', 'Clip tools', 'Measure tools'].filter((name) => control(name));
    await show({ models: [file('A')] });
    await pressControl('Clip');
    await pressControl('Measure');
    // Clip still runs, but while the measure bar is open only that bar's round button is there.
    expect(shown()).toEqual(['Trash', 'Measure tools']);
    await pressControl('Measure tools');
    // Pressing the round button of the open bar closes the bar, and both running tools keep their
    // buttons.
    expect(shown()).toEqual(['Clip tools', 'Measure tools']);
    await pressControl('Clip tools');
    expect(shown()).toEqual(['Invert', 'Clip tools']);
    await pressControl('Clip');
    await pressControl('Measure');
    // The second press of Clip and of Measure ended the tools, so their round buttons are gone
    // too.
    expect(shown()).toEqual([]);
  });

  test('hidden measurements take no points, and go on as before when they are shown again', async () => {
    await show({ models: [file('A')] });
    // Pairs the mode of the view with the look of the button, since the two differ while the
    // measurements are hidden.
    const placing = () => [
      view().measurement?.pointPlacementMode,
      control('Place Point')?.props.accessibilityState.selected,
    ];
    await pressControl('Measure');
    await pressControl('Hide');
    await pressControl('Place Point');
    // The press on Place Point had no effect while hidden: the view keeps its mode, and only the
    // button looks unselected.
    expect([view().measurement?.visible, ...placing()]).toEqual([false, true, false]);
    await pressControl('Hide');
    expect(placing()).toEqual([true, true]);
    await pressControl('Place Point');
    // With the measurements visible, the same press does switch the mode off.
    expect(placing()).toEqual([false, false]);
  });

  test('flying closes the menu, and ends at the second choice', async () => {
    await show({ models: [file('A')] });
    await choose('Fly');
    // Settings is an entry of the main menu, so its absence shows that the menu has closed.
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
    // Isolate is still running here. Outline is checked as well, to show that the other settings
    // are not locked along with these two.
    expect(control('Transparency', 'switch')).toBeDisabled();
    expect(control('Gradient Background', 'switch')).toBeDisabled();
    expect(control('Outline', 'switch')).toBeEnabled();
  });

  // Each row says how the photo album answers and which alerts follow. Only a saved picture is
  // announced; a refusal or a failed write shows no alert.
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
    // Months count from 0 in `Date`, so 2 is March and the name reads 5-3-2021, day first. Nothing
    // is padded: 09:07:03 becomes 9-7-3.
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
    // All Layers is checked only while every layer is, so unchecking Pipes unchecks it too.
    expect(checked()).toEqual(['Walls']);
    await pressControl('All Layers', 'checkbox');
    // From a partly checked list, All Layers first checks everything; the next press clears
    // everything.
    expect(checked()).toEqual(['All Layers', 'Walls', 'Pipes']);
    await pressControl('All Layers', 'checkbox');
    expect(checked()).toEqual([]);
    await pressControl('Back');

    await pressControl('Sheets');
    fireEvent.changeText(screen.getByPlaceholderText('Search'), 'sec');
    await pressControl('Section');
    expect(control('Section')).toBeSelected();
    // Choosing a sheet must not reset the search text.
    expect(screen.getByPlaceholderText('Search').props.value).toBe('sec');
    await pressControl('Back');
    await pressControl('Layers');
    // The new sheet starts with all its layers on, although those of the sheet before had just
    // been cleared.
    expect(checked()).toEqual(['All Layers', 'Walls', 'Notes']);
    await pressControl('Back');

    await chooseModel('Solid');
    await openMenu();
    // The entry for drawings must go when a solid is opened after one.
    expect(control('Document')).toBeUndefined();
    expect(control('Set Home')).toBeEnabled();
  });

  test.each([
    { brought: 'other layers', sheets: [{ name: 'Plan', levels: ['Valves'] }], shown: ['All Layers', 'Valves'] },
    { brought: 'no sheet', sheets: [], shown: ['All Layers'] },
  ])('a refresh that brings $brought changes the open menu to $shown', async ({ sheets, shown }) => {
    await show({ models: [web('Drawing', 'Edges')] });
    await openMenu();
    await pressControl('Layers');
    // Set only after the first load, so it is the refresh that receives it. Without a sheet,
    // `defaultSheet` is undefined.
    loadModel.mockResolvedValueOnce({ ...drawing, sheets, defaultSheet: sheets[0]?.name });
    await act(() => view().model.refresh(['Drawing']));
    // The old layers are in the list so that one left over from before the refresh would fail the
    // test.
    const layers = ['All Layers', 'Walls', 'Pipes', 'Tags', 'Valves'];
    expect(layers.filter((name) => control(name, 'checkbox'))).toEqual(shown);
  });
});
