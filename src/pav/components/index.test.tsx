/*
 * Tests the component entry as a whole, then the behaviour of single controls: icon colour and
 * size, accessible names, style overrides, toggling and progress. Most tests render a control and
 * inspect the resulting tree, either by role and test id or by the drawn SVG elements. The tests
 * of fading and sweeping also move the clock with `pass`, so they must await it before looking
 * again.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { View } from 'react-native';
import { Circle, Rect, SvgXml } from 'react-native-svg';
import { controlClock } from '@test/time/controlClock';
import * as Pav from '.';
import { icons } from '../core';

const pass = controlClock();
/**
 * Lets a query find views hidden from accessibility too, as some controls may put the extra prop
 * on such a view.
 */
const hidden = { includeHiddenElements: true };

/**
 * Type exports leave nothing behind at run time, so these entries hold only the exported values.
 */
const components = Object.entries(Pav) as [string, ComponentType<{ testID: string }>][];

test.each(components.filter(([name]) => !['PavMaster', 'PavSidebar'].includes(name)))(
  '%s needs no props, and hands one that it does not declare to one of its views',
  (_name, Control) => {
    render(<Control testID="extra" />);
    expect(screen.getByTestId('extra', hidden)).toBeTruthy();
  },
);

// The two counts together prove that no export lacks the `Pav` prefix: one without it would raise
// the second count but not the first.
test('the entry holds the 45 components and nothing else', () => {
  expect(components.filter(([name]) => name.startsWith('Pav'))).toHaveLength(45);
  expect(components).toHaveLength(45);
});

/**
 * Props of the drawn icon, or undefined if nothing is drawn. The query throws on more than one
 * match, so a control under test may draw one icon at most.
 */
const drawing = () => screen.UNSAFE_queryByType(SvgXml)?.props;

// The rows pin down which colour wins. `iconFill` counts only while a control is active or
// selected, and the disabled colour beats it even then: a selected row with a red `iconFill` is
// 'red', but '#cad0d7' once disabled.
test.each([
  [<Pav.PavIcon key="" iconName="home" />, '#697a8b', 24],
  [<Pav.PavIconButton key="" iconName="home" theme="dusk" size="large" />, '#8997a5', 32],
  [<Pav.PavIconButton key="" iconName="home" theme="dark" fill="white" />, 'white', 24],
  [<Pav.PavButton key="" iconName="home" appearance="contained" />, 'white', 16],
  [<Pav.PavToggleIconButton key="" iconName="home" theme="dark" />, '#ffffff', 24],
  [<Pav.PavToggleIconButton key="" iconName="home" isActive iconFill="red" />, 'red', 24],
  [<Pav.PavToggleIconButton key="" iconName="home" isActive iconFill="red" isDisabled />, '#8997a5', 24],
  [<Pav.PavListItem key="" iconAccessor={() => 'home'} iconFill="red" />, '#697a8b', 24],
  [<Pav.PavListItem key="" iconAccessor={() => 'home'} iconFill="red" isSelected />, 'red', 24],
  [<Pav.PavListItem key="" iconAccessor={() => 'home'} iconFill="red" isSelected isDisabled />, '#cad0d7', 24],
])('icon %#: its colour and size', (control, fill, size) => {
  render(control);
  expect(drawing()).toMatchObject({
    xml: icons.home!.replace('<path ', `<path fill="${fill}" `),
    width: size,
    height: size,
  });
});

// 'constructor' is a name that plain objects inherit, so a bare lookup in the icon table would
// find a function instead of nothing.
test.each(['', 'nothing', 'constructor'])('an icon called "%s" is an empty box', (iconName) => {
  render(<Pav.PavIcon iconName={iconName} testID="box" />);
  expect(drawing()).toBeUndefined();
  expect(screen.getByTestId('box')).toHaveStyle({ width: 40, height: 40 });
});

test('given markup may be a whole document, and each of its shapes is filled', () => {
  const iconSvg = `<?xml version="1.0"?>\r\n<!-- Drawn by hand -->\r\n<!DOCTYPE svg PUBLIC "-//W3C//DTD SVG 1.1//EN" "svg11.dtd">
    <svg viewBox="0 0 24 24"><style type="text/css">.unused{fill:red;}</style>\r\n<rect width="4" height="4"/><circle r="2"/></svg>`;
  // `iconName` is given as well, to show that the markup takes precedence. Each `getByType` below
  // throws unless there is exactly one such shape.
  render(<Pav.PavIcon iconName="home" iconSvg={iconSvg} fill="white" />);
  expect([screen.UNSAFE_getByType(Rect).props.fill, screen.UNSAFE_getByType(Circle).props.fill]).toEqual([
    'white',
    'white',
  ]);
});

// Hyphens in the icon name become spaces. The first button passes `aria-label` as undefined, which
// must not wipe out the name taken from the icon.
test('a control that holds only an icon is named after it, unless its owner names it', () => {
  render(
    <>
      <Pav.PavIconButton iconName="delete-plane" aria-label={undefined} />
      <Pav.PavToggleIconButton iconName="place-point" />
      <Pav.PavButton iconName="zoom-area" />
      <Pav.PavListItem iconAccessor={() => 'fly-mode'} />
      <Pav.PavIconButton iconName="close" aria-label="Leave" />
    </>,
  );
  for (const name of ['delete plane', 'place point', 'zoom area', 'fly mode', 'Leave'])
    expect(screen.getByRole('button', { name })).toBeTruthy();
});

test('a list of styles lies over the look of a control', () => {
  render(<Pav.PavIconButton iconName="home" style={[{ margin: 4 }, { width: 75 }]} />);
  expect(screen.getByRole('button')).toHaveStyle({ margin: 4, width: 75, height: 40 });
});

test('a toggle icon button tells the wanted state and nothing else, and keeps its colour while it fades', async () => {
  const [onIsActiveChange, onPress] = [jest.fn(), jest.fn()];
  const button = (props: object) => <Pav.PavToggleIconButton {...{ onIsActiveChange, onPress, ...props }} />;
  // Searches the whole rendered tree for the active colour, wherever it is applied.
  const isColoured = () => JSON.stringify(screen.toJSON()).includes('#afe5ff');
  render(button({ isActive: true }));
  fireEvent.press(screen.getByRole('button'));
  expect([onIsActiveChange.mock.calls, onPress.mock.calls]).toEqual([[[false]], []]);

  // Switching off starts a fade, during which the colour has to stay. Switching on again before it
  // ends must cancel its effect: after `pass(500)` the colour is still there. Only a fade left to
  // finish removes it.
  screen.rerender(button({ isActive: false }));
  expect(isColoured()).toBe(true);
  screen.rerender(button({ isActive: true }));
  await pass(500);
  expect(isColoured()).toBe(true);
  screen.rerender(button({ isActive: false }));
  await pass(500);
  expect(isColoured()).toBe(false);
});

test('a progress bar shows its value, or sweeps until it is removed', async () => {
  // Relies on the fill being the last `View` in the tree.
  const fill = () => screen.UNSAFE_getAllByType(View).at(-1).props.style;
  render(<Pav.PavProgressBar value={40} />);
  expect(fill().width).toBe('40%');

  render(<Pav.PavProgressBar isIndeterminate />);
  await pass(2750);
  expect(parseFloat(fill().left)).toBeGreaterThan(0);
  // Unmounting must stop the sweep, or its timer would go on running and the count would not drop
  // to zero.
  screen.unmount();
  await pass(100);
  expect(jest.getTimerCount()).toBe(0);
});
