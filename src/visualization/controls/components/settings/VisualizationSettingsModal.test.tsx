/*
 * Drives the settings window from outside, by pressing and typing, and compares the texts on
 * screen with the reports that reach its owner. open() mounts the window under a small owner that
 * stores each reported record and hands it back, so a press travels from a control to a report,
 * into the owner's state and back as new settings. Steps that wait on tap() depend on the
 * controlled clock moving after each press. The validity check of a setting is the exception: it
 * calls the item's core directly and renders nothing.
 */
import { reachableTexts } from '@test/drawing/shownTexts';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState, type ComponentProps } from 'react';
import { controlClock } from '@test/time/controlClock';
import type { Setting, VisualizationSettings } from '../../settingsRecord';
import { visualizationSettingsItemCore } from './VisualizationSettingsItem';
import { VisualizationSettingsModal } from './VisualizationSettingsModal';

type Props = ComponentProps<typeof VisualizationSettingsModal>;

const passTime = controlClock();
const button = (name: string) => screen.queryByRole('button', { name });

/**
 * Presses an element and then moves the controlled clock twice, first by nothing and then further,
 * before the next step looks at the screen. getByRole throws on no match and on several, so each
 * tap also proves that its target is there once.
 */
async function tap(name: string, role = 'button') {
  fireEvent.press(screen.getByRole(role, { name }));
  await passTime(0);
  await passTime(1000);
}

/** Opens the window for an owner who keeps every record that is reported. */
function open(first: VisualizationSettings | undefined, props: Props = {}) {
  // The tests keep hold of this one object, which changes as the window reports. The reports array
  // may be taken out of it early, since it is only pushed to; settings is replaced at each report
  // and has to be read from the object at the end.
  const seen = { reports: [] as unknown[][], settings: first };
  function Owner(more: Props) {
    const [settings, setSettings] = useState(first);
    // The first argument is the whole new record. What is left, the path as text and the value, is
    // what the tests compare.
    const keep: Props['onSettingsChange'] = (record, ...change) => {
      seen.reports.push(change);
      seen.settings = record;
      setSettings(record);
    };
    // Later props win: those of change() over those of open(), and both over isOpen. That is how
    // the first render can be closed and a later one can turn the screen.
    return <VisualizationSettingsModal isOpen settings={settings} onSettingsChange={keep} {...props} {...more} />;
  }
  // The window is mounted closed and opened by the rerender, because it chooses no first page in
  // the effect of its very first render. Both renders use the same Owner, so its state lasts
  // through every change().
  render(<Owner isOpen={false} />);
  const change = (more: Props) => screen.rerender(<Owner {...more} />);
  change({});
  return Object.assign(seen, { change });
}

// An unknown name falls back to the list without a report. "constructor" would be found on a plain
// object, and "2024" would move to the front of one, so these cases hold the pages to a Map and
// the list to its own order. Tab "a" has no title and goes by its key, and tab "c" replaces the
// built-in page without adding a row.
test.each<[VisualizationSettings | undefined, string[]]>([
  [undefined, ['Visual', 'Information', 'Diagnostics']],
  [{ currentViewName: 'Gone' }, ['Visual', 'Information', 'Diagnostics']],
  [{ currentViewName: 'constructor' }, ['Visual', 'Information', 'Diagnostics']],
  [
    { custom: { b: { title: '2024' }, a: {}, c: { title: 'Visual' } } },
    ['Visual', 'Information', 'Diagnostics', '2024', 'a'],
  ],
])('on a narrow screen %j shows the list %j', (settings, titles) => {
  const { reports } = open(settings);
  expect(reachableTexts()).toEqual(['Settings', ...titles]);
  expect(reports).toEqual([]);
});

// The first Back clears only the projection's name, the second the page's name, and Close then
// reports nothing to the record. The expected [[]] means that onClose was called once and without
// arguments.
test('on a narrow screen the user goes page by page to the projection and back', async () => {
  const onClose = jest.fn();
  const seen = open({ visual: { isOutlineOn: { labelText: 'Outline' } } }, { onClose });
  await tap('Visual');
  await tap('Outline', 'switch');
  expect(screen.getByRole('switch', { name: 'Outline' })).toBeChecked();
  await tap('Projection Mode');
  expect(screen.getByRole('radio', { name: 'Perspective' })).toBeChecked();
  await tap('Orthographic', 'radio');
  await tap('Perspective', 'radio');
  await tap('Back');
  await tap('Back');
  await tap('Close');

  expect(reachableTexts()).toEqual(['Settings', 'Visual', 'Information', 'Diagnostics']);
  expect(onClose.mock.calls).toEqual([[]]);
  expect(seen.reports).toEqual([
    ['currentViewName', 'Visual'],
    ['visual.isOutlineOn.value', true],
    ['projectionViewName', 'Projection Mode'],
    ['projection.isOrthographic.value', true],
    ['projection.isOrthographic.value', false],
    ['projectionViewName', ''],
    ['currentViewName', ''],
  ]);
});

// Once the owner returns "Visual" as the current page, the name is no longer empty and the choice
// is not repeated. The two buttons counted later are the window's Close and the sub-page's Back,
// as a page hides its own close button on a wide screen.
test('a wide screen chooses the first page once, and turning it keeps page and sub-page', async () => {
  const { reports, change } = open({}, { isScreenWide: true });
  expect(reports).toEqual([['currentViewName', 'Visual']]);
  expect(button('Back')).toBeNull();

  await tap('Projection Mode');
  expect(screen.getAllByRole('button', { name: /Back|Close/ })).toHaveLength(2);
  change({ isScreenWide: false });
  expect(reachableTexts()).toEqual(['Projection Mode', 'Orthographic', 'Perspective']);
});

// Only an empty name makes a wide screen choose a page. An unknown one stays in the record and
// shows a message, from the page area in the first case and from the sliding pages in the second.
test.each<[VisualizationSettings, string]>([
  [{ currentViewName: 'Gone' }, 'Unknown view name'],
  [{ currentViewName: 'Visual', projectionViewName: 'Gone' }, '404'],
])('on a wide screen %j is not corrected', (settings, text) => {
  const { reports } = open(settings, { isScreenWide: true });
  expect(screen.getByText(text)).toBeOnTheScreen();
  expect(reports).toEqual([]);
});

describe('a custom page', () => {
  // The keys hold a dot and brackets on purpose: an edit must follow the path as a list of keys,
  // since its text could be split in more than one way. The page is named by its title "Mine", not
  // by the key "v1.0".
  const openWith = (setting: Setting, isScreenWide = false) =>
    open(
      { currentViewName: 'Mine', custom: { 'v1.0': { title: 'Mine', settings: { 'a[0]': setting } } } },
      { isScreenWide },
    );
  // One choice has the value 0, so a check for truth in place of a check for undefined would lose
  // it.
  const choices = [
    { labelText: 'None', value: 0 },
    { labelText: 'High', value: 2 },
  ];
  const quality: Setting = { type: 'dropdown', labelText: 'Quality', value: 2, children: choices };

  test('an expander shows its children once it is on, and they are edited by their index, whatever the keys hold', async () => {
    const seen = openWith({ type: 'expander', labelText: 'Shadows', children: [{ labelText: 'Name' }, quality] });
    expect(reachableTexts()).toEqual(['Mine', 'Shadows']);
    await tap('Shadows', 'switch');
    fireEvent.changeText(screen.getByLabelText('Name'), 'Noon');
    await tap('Quality', 'combobox');
    await tap('None', 'option');

    expect(screen.getByDisplayValue('None', { includeHiddenElements: true })).toBeTruthy();
    // Quality is the second child, hence index 1. The number 0 is reported as it stands in the
    // choice, not as text.
    expect(seen.reports.at(-1)).toEqual(['custom.v1.0.settings.a[0].children[1].value', 0]);
    expect(seen.settings?.custom?.['v1.0']?.settings).toMatchObject({
      'a[0]': { value: true, children: [{ value: 'Noon' }, { value: 0 }] },
    });
  });

  // The expander is on from the start, so the drop-down is on screen before it is pressed. The
  // case with an empty list overrides the choices that quality brings along.
  test.each<Setting>([{ isDisabled: true }, { children: [] }])('a drop-down with %j does not open', async (more) => {
    openWith({ type: 'expander', value: true, children: [{ ...quality, ...more }] });
    await tap('Quality', 'combobox');
    expect(button('close')).toBeNull();
    expect(screen.queryByRole('option')).toBeNull();
  });

  test.each(['boolean', 'expander'] as const)('a disabled %s takes no change', async (type) => {
    const { reports } = openWith({ type, labelText: 'Shadows', isDisabled: true });
    await tap('Shadows', 'switch');
    expect(reports).toEqual([]);
  });

  // The same element has to survive the edit, or the user would lose focus while typing. The value
  // goes from the number 12 to the text "12x": what is typed is reported unparsed, even when it is
  // no number.
  test.each([false, true])(
    'a number field is the same field after each key, and reports what was typed (wide: %s)',
    (isScreenWide) => {
      const { reports } = openWith({ type: 'number', labelText: 'Radius', value: 12 }, isScreenWide);
      const field = screen.getByDisplayValue('12');
      fireEvent.changeText(field, '12x');
      expect(screen.getByDisplayValue('12x') === field).toBe(true);
      expect(reports).toEqual([['custom.v1.0.settings.a[0].value', '12x']]);
    },
  );
});

// The valid texts are those that Number() turns into a finite number: "0x1A" gives 26, " 7 " gives
// 7 and "" gives 0. It gives NaN for "-0x1A", as a prefixed literal takes no sign, and "Infinity"
// is not finite.
test.each([
  { type: 'number', valid: ['12', '1e3', '0x1A', '0b11', ' 7 ', '', 5], invalid: ['abc', 'Infinity', '-0x1A'] },
  { type: 'text', valid: ['abc'], invalid: [] },
] as const)('a $type setting is invalid for $invalid', ({ type, valid, invalid }) => {
  const values = [...valid, ...invalid];
  expect(values.filter((value) => visualizationSettingsItemCore.getIsInvalid({ props: { type, value } }))).toEqual(
    invalid,
  );
});

// A value of 0 is shown, an item without a value shows its name alone, and a group without items
// still shows its title. Copying hands over the very array that was passed in, which toBe checks
// by identity.
test('the information page lists its groups by the named fields, and hands them over for copying', async () => {
  const informationItems = [
    { title: 'Model', items: [{ name: 'Parts', value: 0 }, { name: 'Author' }] },
    { title: 'System' },
  ];
  const onCopyInformationToClipboard = jest.fn();
  open(
    { currentViewName: 'Information' },
    { informationItems, informationItemKeyAccessor: 'name', onCopyInformationToClipboard },
  );
  expect(reachableTexts()).toEqual(['Information', 'Model', 'Parts', '0', 'Author', 'System']);

  await tap('Copy information');
  expect(onCopyInformationToClipboard.mock.calls[0][0]).toBe(informationItems);
});

test('the diagnostics pages edit the record, and hand over the log with the newest entry first', async () => {
  const [onClearLog, onCopyLogToClipboard] = [jest.fn(), jest.fn()];
  const logListItems = [{ at: 1 }, { at: 3 }, { at: 2 }];
  const seen = open(
    { currentViewName: 'Diagnostics', diagnostics: { networkMinimumUploadSpeedLabelText: 'Upload' } },
    { logListItems, logListTimestampAccessor: 'at', onClearLog, onCopyLogToClipboard },
  );
  await tap('Clear log');
  await tap('Copy log');
  // Entries given as 1, 3, 2 arrive as 3, 2, 1, once for each callback.
  for (const { mock } of [onClearLog, onCopyLogToClipboard])
    expect(mock.calls.map(([entries]) => entries)).toEqual([[{ at: 3 }, { at: 2 }, { at: 1 }]]);

  await tap('Diagnostics Mode', 'switch');
  // A switch and a button share this name, so the role tells turning the mode on from opening its
  // page.
  await tap('Diagnostics Mode');
  await tap('Network', 'switch');
  expect(reachableTexts()).toEqual(['Diagnostics Mode', 'Network', 'Upload']);
  // The empty fields are collected before the first is filled, so each gets its place as text: 0
  // for ping, 1 for download and 2 for upload.
  screen.getAllByDisplayValue('').forEach((field, place) => fireEvent.changeText(field, `${place}`));
  await tap('Back');

  expect(seen.settings).toMatchObject({
    currentViewName: 'Diagnostics',
    diagnosticsViewName: '',
    diagnostics: {
      isDiagnosticsModeOn: true,
      areNetworkDiagnosticsOn: true,
      networkMaximumPingTime: '0',
      networkMinimumDownloadSpeed: '1',
      networkMinimumUploadSpeed: '2',
    },
  });
});
