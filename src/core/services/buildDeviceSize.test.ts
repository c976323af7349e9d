/*
 * Checks the orientation, size type and model that `buildDeviceSize` derives from a width and a
 * height on iOS.
 */
import { buildDeviceSize } from './buildDeviceSize';

// A square counts as portrait. 1000 by 1000 is small while 1000 by 560 is medium, so area alone
// doesn't decide the type.
test.each([
  { width: 360, height: 640, orientation: 'PORTRAIT', type: 'small', model: undefined },
  { width: 640, height: 360, orientation: 'LANDSCAPE', type: 'small', model: undefined },
  { width: 1000, height: 1000, orientation: 'PORTRAIT', type: 'small', model: undefined },
  { width: 800, height: 1280, orientation: 'PORTRAIT', type: 'medium', model: 'ipad' },
  { width: 1000, height: 560, orientation: 'LANDSCAPE', type: 'medium', model: 'ipad' },
  { width: 1280, height: 800, orientation: 'LANDSCAPE', type: 'large', model: 'ipad' },
])('on iOS, $width by $height is $type', ({ width, height, ...expected }) => {
  // Picks out three members, so that others in the result don't affect the comparison.
  const { orientation, type, model } = buildDeviceSize({ width, height });
  expect({ orientation, type, model }).toEqual(expected);
});
