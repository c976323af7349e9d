/*
 * Draws VisualizationControls as an owner would, and checks what can be seen, what can be reached
 * and which callbacks are called. Menus are controlled from outside: a tap on a menu button only
 * calls a callback, and the menu opens or closes when the test hands over other properties through
 * the function that draw returns. Every test starts with a narrow window. The clock is moved by
 * hand, which also releases the delayed drawing after a change of the screen's size.
 */
import { setWindow } from '@test/drawing/setWindow';
import { reachableTexts } from '@test/drawing/shownTexts';
import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { backHandlers } from '@/device/back/handlers';
import { PavIconButton, PavListItem } from '@/pav/components';
import { controlClock } from '@test/time/controlClock';
import { VisualizationControls, VisualizationCustomCommand, type VisualizationControlsProps } from '..';

const passTime = controlClock();
/**
 * user-event waits between its steps, and with the clock held those waits end only if it moves the
 * clock itself.
 */
const user = userEvent.setup({ advanceTimers: (millis) => jest.advanceTimersByTime(millis) });
const tap = (name: string, role = 'button') => user.press(screen.getByRole(role, { name }));
/**
 * Gives null where nothing is found, so that a test can check for absence.
 */
const button = (name: string) => screen.queryByRole('button', { name });

/**
 * These two lie on either side of the limit from which a screen counts as wide.
 */
const narrow = 400;
const wide = 1024;
const setWidth = (width: number) => setWindow(width, 800);
async function turnTo(width: number) {
  setWidth(width);
  // The component draws again from a timer without delay, so the clock must run once before the
  // new layout is there.
  await passTime(0);
}
beforeEach(() => setWidth(narrow));

/** Draws the controls, and gives the way to hand them further properties. */
function draw(props: VisualizationControlsProps) {
  // Each later change goes over these first properties, not over the change before it. So
  // change({}) brings back the first drawing.
  render(<VisualizationControls {...props} />);
  return (more: VisualizationControlsProps) => screen.rerender(<VisualizationControls {...props} {...more} />);
}

describe('the tool bar', () => {
  test('without properties only the menu button can be reached, and it asks for the menu', async () => {
    const onIsMainMenuOpenChange = jest.fn();
    draw({ onIsMainMenuOpenChange });
    expect(screen.getAllByRole('button')).toHaveLength(1);

    await tap('Viewer menu');
    expect(onIsMainMenuOpenChange.mock.calls).toEqual([[true]]);
    // The menu button has a label for assistive technology but no text of its own.
    expect(reachableTexts()).toEqual([]);
  });

  test.each([narrow, wide])('at a width of %i it offers the tools at hand that have a callback', async (width) => {
    setWidth(width);
    const [onHome, onFit, onClip] = [jest.fn(), jest.fn(), jest.fn()];
    // Two of these must not lead to a button: onUndo, since Undo is no tool of the bar, and
    // isFlySelected, since Fly has no callback here.
    draw({
      mainMenuStyle: 1,
      hideMenu: true,
      onClip,
      onFit,
      onHome,
      onUndo: jest.fn(),
      fitText: 'Einpassen',
      homeText: undefined,
      isFitDisabled: true,
      isClipSelected: true,
      isFlySelected: true,
    });
    // The order is that of the bar, not of the properties above. A homeText of undefined falls
    // back to the default 'Home'.
    expect(screen.getAllByRole('button').map(({ props }) => props.accessibilityLabel)).toEqual([
      'Home',
      'Einpassen',
      'Clip',
    ]);
    expect(button('Clip')).toBeSelected();

    for (const name of ['Home', 'Einpassen', 'Clip']) await tap(name);
    // All three are tapped, but Fit is disabled and so its callback stays silent.
    expect([onHome, onFit, onClip].map(({ mock }) => mock.calls.length)).toEqual([1, 0, 1]);
  });

  // A narrow screen shows the status with its text below the view, a wide one as an icon in the
  // side bar. Style 0 has no side bar, so on a wide screen the status has no place even with the
  // mode on.
  test.each([
    { width: narrow, mainMenuStyle: 1, isDiagnosticsModeOn: true, shows: 'with its text' },
    { width: wide, mainMenuStyle: 1, isDiagnosticsModeOn: true, shows: 'as an icon' },
    { width: wide, mainMenuStyle: 0, isDiagnosticsModeOn: true, shows: 'nowhere' },
    { width: narrow, mainMenuStyle: 0, isDiagnosticsModeOn: false, shows: 'nowhere' },
  ])(
    'width $width, style $mainMenuStyle, mode $isDiagnosticsModeOn: the diagnostics status shows $shows',
    async ({ width, mainMenuStyle, isDiagnosticsModeOn, shows }) => {
      setWidth(width);
      const onIsSettingsMenuOpenChange = jest.fn();
      draw({ mainMenuStyle, settings: { diagnostics: { isDiagnosticsModeOn } }, onIsSettingsMenuOpenChange });
      expect(reachableTexts()).toEqual(shows === 'with its text' ? ['Diagnostics'] : []);

      // Without a status there is nothing to tap, and the calls stay empty. A status drawn twice
      // would show up as a second call.
      for (const status of screen.queryAllByRole('button', { name: 'Diagnostics' })) await user.press(status);
      expect(onIsSettingsMenuOpenChange.mock.calls).toEqual(shows === 'nowhere' ? [] : [[true]]);
    },
  );
});

describe('the main menu', () => {
  // Leaves only Settings and Help in the menu, so that a test sees just what it adds.
  const bare = { isMainMenuOpen: true, hideUserInfo: true, hideModelsMenu: true };

  // The expected texts are in drawing order. The heading 'File' comes out in capitals, and goes
  // together with Models when hideModelsMenu is set. A flag alone, such as isXRaySelected, adds no
  // row: a tool needs its callback.
  test.each<[VisualizationControlsProps, string[]]>([
    [{ isMainMenuOpen: true }, ['Sign In', 'FILE', 'Models', 'Settings', 'Help']],
    [{ ...bare, isXRaySelected: true }, ['Settings', 'Help']],
    [
      {
        ...bare,
        mainMenuTitleText: 'Plant',
        hideUserInfo: false,
        userName: 'Ada',
        userEmail: 'ada@acme.test',
        isSignedIn: true,
        hideConnectInfo: false,
        isConnected: true,
        connectionName: 'North',
      },
      ['Plant', 'Ada', 'ada@acme.test', 'Sign Out', 'North', 'Disconnect', 'Settings', 'Help'],
    ],
    [
      {
        ...bare,
        // Given in another order than expected below: the menu puts the tools in its own order,
        // and the custom commands after them.
        onLayers() {},
        onRedo() {},
        onConnectionOpen() {},
        customCommands: [new VisualizationCustomCommand('1', 'Report', 'bug')],
        hideModelsMenu: false,
      },
      ['Open', 'Redo', 'Layers', 'Report', 'FILE', 'Models', 'Settings', 'Help'],
    ],
  ])('%j', (props, texts) => {
    draw(props);
    expect(reachableTexts()).toEqual(texts);
  });

  test('each tool has its own callback and its own disabled flag', async () => {
    // The keys build the property names: 'SetHome' gives onSetHome and isSetHomeDisabled. The
    // values are the default texts by which the rows are found.
    const texts = {
      ConnectionOpen: 'Open',
      ConnectionClose: 'Close',
      Search: 'Search',
      Filter: 'Filter',
      Home: 'Home',
      SetHome: 'Set Home',
      ResetHome: 'Reset Home',
      Fit: 'Fit',
      Clip: 'Clip',
      Measure: 'Measure',
      Fly: 'Fly',
      XRay: 'X-Ray',
      Isolate: 'Isolate',
      ZoomArea: 'Zoom Area',
      Undo: 'Undo',
      Redo: 'Redo',
      Snapshot: 'Snapshot',
      Refresh: 'Refresh',
      Properties: 'Properties',
    };
    const called: string[] = [];
    const change = draw({
      ...bare,
      ...Object.fromEntries(Object.keys(texts).map((name) => [`on${name}`, () => called.push(name)])),
    });

    for (const [name, text] of Object.entries(texts)) {
      for (const isDisabled of [true, false]) {
        // The flag of the tool before is gone again here, because each change starts from the
        // first properties.
        change({ [`is${name}Disabled`]: isDisabled });
        fireEvent.press(screen.getAllByText(text).at(-1)!);
      }
    }
    // Each tool is pressed twice, first disabled and then enabled. Only the second press may
    // count, so every name stands here once, in the order of the presses.
    expect(called).toEqual(Object.keys(texts));
  });

  // The last column holds the arguments of every call: [[]] is one call without arguments,
  // [[true]] one call with true, and [] no call at all. Two rows are easy to break:
  // isConnectDisabled blocks Connect but not Disconnect, and opening the settings does not ask to
  // close the main menu.
  test.each<[string, VisualizationControlsProps, keyof VisualizationControlsProps, unknown[][]]>([
    ['Sign In', {}, 'onSignIn', [[]]],
    ['Sign Out', { isSignedIn: true }, 'onSignOut', [[]]],
    ['Connect', {}, 'onConnect', [[]]],
    ['Connect', { isConnectDisabled: true }, 'onConnect', []],
    ['Disconnect', { isConnected: true, isConnectDisabled: true }, 'onDisconnect', [[]]],
    ['Models', {}, 'onIsModelsMenuOpenChange', [[true]]],
    ['Models', { isModelDisabled: true }, 'onIsModelsMenuOpenChange', []],
    ['Settings', {}, 'onIsSettingsMenuOpenChange', [[true]]],
    ['Settings', { isSettingsDisabled: true }, 'onIsSettingsMenuOpenChange', []],
    ['Settings', {}, 'onIsMainMenuOpenChange', []],
    ['Close menu', {}, 'onIsMainMenuOpenChange', [[false]]],
  ])('a tap on %s with %j gives %s %j', async (name, props, callbackName, calls) => {
    const callback = jest.fn();
    // The connection rows are hidden by default, so they are switched on here for the Connect and
    // Disconnect cases.
    draw({ isMainMenuOpen: true, hideConnectInfo: false, ...props, [callbackName]: callback });
    await tap(name);
    expect(callback.mock.calls).toEqual(calls);
  });

  test('a custom command acts unless it is disabled; it and Help may have nothing to call', async () => {
    const onSelect = jest.fn();
    // The fourth argument is isSelected and the fifth isDisabled, so only Order is disabled. Idle
    // has neither icon nor callback.
    const customCommands = [
      new VisualizationCustomCommand('1', 'Report', 'bug', false, false, onSelect),
      new VisualizationCustomCommand('2', 'Order', 'cost', false, true, onSelect),
      new VisualizationCustomCommand('3', 'Idle'),
    ];
    draw({ ...bare, customCommands });
    for (const name of ['Report', 'Order', 'Idle', 'Help']) await tap(name);
    expect(onSelect).toHaveBeenCalledTimes(1);
  });

  test('a tap on the shade asks to close it, and so does turning the screen, but only while it is open', async () => {
    const [onIsMainMenuOpenChange, onIsModelsMenuOpenChange] = [jest.fn(), jest.fn()];
    draw({ isMainMenuOpen: true, onIsMainMenuOpenChange, onIsModelsMenuOpenChange });
    await user.press(screen.getByTestId('menuShade'));
    // From 400 to 500 the screen stays narrow, so this change of size must not add a request to
    // close.
    await turnTo(narrow + 100);
    expect(onIsMainMenuOpenChange.mock.calls).toEqual([[false]]);

    // Crossing the limit does ask. The menu is still open at this point, since the test never
    // answered the first request with a changed isMainMenuOpen.
    await turnTo(wide);
    expect(onIsMainMenuOpenChange.mock.calls).toEqual([[false], [false]]);
    // The models menu was closed all along, so the turn is no concern of its own.
    expect(onIsModelsMenuOpenChange).not.toHaveBeenCalled();
  });
});

test('bar, menus and card are not drawn again for new closures of the owner, and still reach the latest', async () => {
  const change = draw({
    onHome() {},
    models: ['Plant'],
    selectedObject: { title: 'Pump' },
    onIsMainMenuOpenChange() {},
  });
  // Set up after the first drawing, so that they record only what the change below draws again.
  const rows = jest.spyOn(PavListItem.prototype, 'render');
  const buttons = jest.spyOn(PavIconButton.prototype, 'render');
  const onIsMainMenuOpenChange = jest.fn();
  // Only the identity of the callbacks differs from the first drawing; what is to be shown is the
  // same.
  change({ onIsMainMenuOpenChange, onSelectedObjectChange() {}, onIsModelsMenuOpenChange() {} });

  // The contexts are the instances on which render was called, and their properties tell which row
  // or button each one was.
  const drawn = [
    ...rows.mock.contexts.map(
      ({ props }) => typeof props.primaryTextAccessor === 'function' && props.primaryTextAccessor(),
    ),
    ...buttons.mock.contexts.map(({ props }) => props['aria-label']),
  ];
  jest.restoreAllMocks();
  // Proves that the spies recorded something: the layers menu is drawn again. Without this line an
  // empty record would pass the checks that follow.
  expect(drawn).toContain('All Layers');
  for (const name of ['Home', 'Help', 'Plant', 'Close details']) expect(drawn).not.toContain(name);
  // The button was not drawn again, yet its tap must reach the callback handed over last, not the
  // one from the first drawing.
  await tap('Viewer menu');
  expect(onIsMainMenuOpenChange).toHaveBeenCalledWith(true);
});

test('the models menu marks the chosen model, reports a choice and asks to close', async () => {
  const [onSelectedModelChange, onIsModelsMenuOpenChange] = [jest.fn(), jest.fn()];
  draw({
    isModelsMenuOpen: true,
    models: ['Plant', 'plant'],
    selectedModel: 'plant',
    onSelectedModelChange,
    onIsModelsMenuOpenChange,
  });
  // The two names differ only in case, so the mark must compare exactly. The query also fails if
  // more than one row is marked.
  expect(screen.getByRole('button', { selected: true })).toHaveTextContent('plant');

  await tap('Plant');
  await tap('Back');
  expect(onSelectedModelChange.mock.calls).toEqual([['Plant']]);
  // Two taps but one request: choosing a model and going back do not both ask to close.
  expect(onIsModelsMenuOpenChange.mock.calls).toEqual([[false]]);
});

test('the sheets menu keeps its filter until another list comes', async () => {
  const [onSelectedSheetChange, onIsSheetsMenuOpenChange] = [jest.fn(), jest.fn()];
  const change = draw({
    isSheetsMenuOpen: true,
    sheetsList: ['Ground floor', 'Roof', 'FLOW chart'],
    selectedSheet: 'FLOW chart',
    onSelectedSheetChange,
    onIsSheetsMenuOpenChange,
  });
  // Case does not count in the filter: 'fLo' fits 'Ground floor' and 'FLOW chart', but not 'Roof'.
  await user.type(screen.getByPlaceholderText('Search'), 'fLo');
  await tap('Ground floor');
  await tap('Back');
  expect(onSelectedSheetChange.mock.calls).toEqual([['Ground floor']]);
  expect(onIsSheetsMenuOpenChange.mock.calls).toEqual([[false]]);

  // Closes the menu and opens it again with the very same array, which does not count as another
  // list, so the filter stays.
  change({ isSheetsMenuOpen: false });
  change({});
  expect(reachableTexts()).toEqual(['Sheets', 'Ground floor', 'FLOW chart']);
  expect(screen.getByRole('button', { selected: true })).toHaveTextContent('FLOW chart');

  // The new array clears the filter; had 'fLo' remained, 'Roof' would be hidden.
  change({ sheetsList: ['Roof'] });
  expect(reachableTexts()).toEqual(['Sheets', 'Roof']);
  expect(screen.getByPlaceholderText('Search')).toHaveDisplayValue('');
});

// With no layers at all, "All Layers" counts as checked, as every() does for an empty array.
test.each([
  { shown: [], areAllSelected: true },
  { shown: [true, true], areAllSelected: true },
  { shown: [true, false], areAllSelected: false },
])('the layers menu with the layers $shown reports its checks as they stand', async ({ shown, areAllSelected }) => {
  const layersList = shown.map((isSelected, place) => ({ name: `Layer ${place}`, isSelected }));
  const [onAllLayersToggle, onLayerToggle, onLayers] = [jest.fn(), jest.fn(), jest.fn()];
  draw({ isLayersMenuOpen: true, layersList, onAllLayersToggle, onLayerToggle, onLayers });

  // Asking for the checked state in the query tests the drawing as well. The callbacks get the
  // state before the tap, not the wanted one: a checked "All Layers" reports true.
  for (const { name, isSelected } of [{ name: 'All Layers', isSelected: areAllSelected }, ...layersList])
    await user.press(screen.getByRole('checkbox', { name, checked: isSelected }));
  await tap('Back');
  expect(onAllLayersToggle.mock.calls).toEqual([[areAllSelected]]);
  // Each call has the layer as its one argument, so flattening the calls gives a list to compare
  // with the layers themselves.
  expect(onLayerToggle.mock.calls.flat()).toEqual(layersList);
  // This menu has no close callback of its own: going back calls onLayers, the callback of the
  // tool that shows it.
  expect(onLayers).toHaveBeenCalledTimes(1);
});

describe('the details card', () => {
  const pump = { title: 'Pump', documents: ['manual'], properties: { Motor: { Power: '4 kW' } } };

  test.each([narrow, wide])(
    'at a width of %i it opens collapsed, and stays as it was left until the selection ends',
    async (width) => {
      setWidth(width);
      const change = draw({ selectedObject: pump });
      expect(reachableTexts()).toEqual(['Pump']);

      await tap('Expand details');
      expect(reachableTexts()).toEqual(['Pump', '1 Documents', 'Motor', 'Power', '4 kW']);
      // Another object follows without a gap in the selection, so the card stays expanded; 'No
      // documents' would not be reachable in a collapsed one.
      change({ selectedObject: { title: 'Valve' } });
      expect(reachableTexts()).toEqual(['Valve', 'No documents']);

      // An object without keys counts as no selection, which removes the card and forgets that it
      // was expanded.
      change({ selectedObject: {} });
      expect(button('Close details')).toBeNull();
      // The pump is selected again, and only its title shows: the card starts collapsed once more.
      change({});
      expect(reachableTexts()).toEqual(['Pump']);
    },
  );

  test('it asks to end the isolation and to clear the selection', async () => {
    const [onIsolate, onSelectedObjectChange] = [jest.fn(), jest.fn()];
    const change = draw({ selectedObject: pump, isIsolateSelected: true, onIsolate, onSelectedObjectChange });
    await user.press(screen.getByLabelText('isolate'));
    // Isolation is still on, but the second press must now do nothing.
    change({ isIsolateDisabled: true });
    await user.press(screen.getByLabelText('isolate'));
    await tap('Close details');
    // The card asks for the opposite of the present state, hence false while isolation is on.
    expect(onIsolate.mock.calls).toEqual([[false]]);
    // One call without arguments stands for "nothing selected".
    expect(onSelectedObjectChange.mock.calls).toEqual([[]]);
  });
});

describe('the settings', () => {
  // The limit itself belongs to the roomy side: 480 is enough, 479 is not.
  test.each([
    { room: 479, hasList: false },
    { room: 480, hasList: true },
  ])('on a wide screen, in a viewer that is $room wide, show the list beside the page: $hasList', (row) => {
    const { room, hasList } = row;
    setWidth(wide);
    const change = draw({ settings: { currentViewName: 'Visual' } });
    // Nothing is laid out in a test, so the event is sent by hand. From the button it climbs to
    // the nearest parent that listens, which is the view that measures the width.
    fireEvent(screen.getByLabelText('Viewer menu'), 'layout', { nativeEvent: { layout: { width: room } } });
    change({ isSettingsMenuOpen: true });
    // 'Projection Mode' is on the page and must always show; 'Diagnostics' is in the list beside
    // it.
    expect(['Projection Mode', 'Diagnostics'].map((text) => reachableTexts().includes(text))).toEqual([true, hasList]);
  });

  test('"back" does what the shown back button does, and closes them from the list', () => {
    const heard: unknown[] = [];
    const change = draw({
      isSettingsMenuOpen: true,
      onSettingsChange: (settings, path) => heard.push([path, settings]),
      onIsSettingsMenuOpenChange: (isOpen) => heard.push(isOpen),
    });
    const page = { currentViewName: 'Visual' };
    // From the deepest place outwards: a page within the Visual page, the Visual page, and the
    // bare list. The test sets each state itself, as nobody applies the reported changes.
    for (const settings of [{ ...page, projectionViewName: 'Projection Mode' }, page, {}]) {
      change({ settings });
      act(() => void backHandlers.press());
    }
    // Each step back empties the name of the innermost open page and reports that property's name
    // with the whole settings. From the list there is no page left to leave, so it asks to close.
    expect(heard).toEqual([
      ['projectionViewName', { ...page, projectionViewName: '' }],
      ['currentViewName', { currentViewName: '' }],
      false,
    ]);
  });
});
