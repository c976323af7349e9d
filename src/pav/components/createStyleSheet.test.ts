/*
 * Checks how layers are picked for a window and merged into one sheet, and how the size and
 * orientation helpers report changes. The first and last tests drive everything through
 * `setWindow`; the middle one gives only `common` and `overrides`, so the window has no bearing on
 * its result.
 */
import { Animated } from 'react-native';
import { setWindow } from '@test/drawing/setWindow';
import { createStyleSheet } from './createStyleSheet';
import { pavScreenOrientation, pavScreenSize } from './utilities';

// The sizes sit at the limits: in landscape a tablet starts at a width of 1024, so 1023.5 is still
// a phone; in portrait it starts at 600. A square window counts as portrait.
test.each([
  [1024, 768, ['tabletLandscape', 'landscape', 'tablet', 'common']],
  [1023.5, 768, ['phoneLandscape', 'landscape', 'phone', 'common']],
  [600, 600, ['tabletPortrait', 'portrait', 'tablet', 'common']],
  [599, 900, ['phonePortrait', 'portrait', 'phone', 'common']],
])('a window of %d by %d takes %j, the first winning', (width, height, winners) => {
  // Each layer fills as many places as its rank plus one: special 1, orientation 2, device 3,
  // common 4. As lists merge place by place, every fitting layer stays visible in the result.
  const layer = (name: string, places: number) => ({ [name]: { winners: Array<string>(places).fill(name) } });
  const special = ['tabletLandscape', 'phoneLandscape', 'tabletPortrait', 'phonePortrait'];
  const layers = [special, ['landscape', 'portrait'], ['tablet', 'phone'], ['common']].flatMap((names, rank) =>
    names.map((name) => layer(name, rank + 1)),
  );
  setWindow(width, height);
  expect(createStyleSheet(Object.assign({}, ...layers))).toEqual({ base: {}, winners });
});

test('overrides merge into the base alone, lists place by place, and nothing given is changed', () => {
  const opacity = new Animated.Value(1);
  const common = { base: { width: 40, height: 40, transform: [{ scale: 2 }, { rotate: '9deg' }] }, text: { width: 5 } };
  const before = JSON.stringify(common);
  const sheet = createStyleSheet({
    common,
    overrides: { width: 10, height: undefined, opacity, transform: [{ scale: 3 }] },
  });
  expect(sheet).toEqual({
    base: { width: 10, height: 40, opacity, transform: [{ scale: 3 }, { rotate: '9deg' }] },
    text: { width: 5 },
  });
  // `toEqual` would accept a copy; an animated value must stay the same object to keep driving the
  // view.
  expect(sheet.base.opacity).toBe(opacity);
  expect(JSON.stringify(common)).toBe(before);
  expect(createStyleSheet({ common, overrides: [{ width: 1 }] }).base).toEqual([{ width: 1 }]);
});

test('listeners hear of every size and of every turn, until they are removed', () => {
  const heard: string[] = [];
  const onSize = () => heard.push(pavScreenSize.isWide() ? 'wide' : 'narrow');
  const onTurn = (isLandscape: boolean) => heard.push(isLandscape ? 'landscape' : 'portrait');
  setWindow(400, 800);
  pavScreenSize.addChangedListener(onSize);
  pavScreenOrientation.addChangedListener(onTurn);
  setWindow(768, 800);
  // Crosses both limits at once: 768 is still narrow and 769 is wide, and the size listener is
  // heard before the turn.
  setWindow(769, 400);
  pavScreenSize.removeChangedListener(onSize);
  setWindow(400, 800);
  pavScreenOrientation.removeChangedListener(onTurn);
  setWindow(800, 400);
  expect(heard).toEqual(['narrow', 'wide', 'landscape', 'portrait']);
});
