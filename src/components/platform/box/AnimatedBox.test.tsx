/*
 * Checks when the box asks for the native driver, that it survives a change of driver, and how it
 * reads its settings. The tests spy on `Animated` and look at the options of the last call, so
 * most of them need not wait for anything to play.
 */
import { render } from '@testing-library/react-native';
import { Animated, type ViewStyle } from 'react-native';
import { AnimatedBox } from './AnimatedBox';

// One unfit step rules out the native driver for the whole box. The "4px" passes because it has
// become a number by the time the steps are judged.
test.each<[ViewStyle['transform'], boolean]>([
  [undefined, true],
  ['translate(4px, 0) rotate(9deg)', true],
  [[{ rotate: '0.5rad' }, { scale: 2 }], true],
  ['translateX(50%)', false],
  [[{ translateX: '50%' }], false],
  [[{ matrix: [1, 0, 0, 1, 0, 0] }], false],
])('beside the transform %j the native driver may play: %s', (transform, useNativeDriver) => {
  const timing = jest.spyOn(Animated, 'timing');
  render(<AnimatedBox animate={{ effect: 'fadeIn' }} style={{ transform }} />);
  expect(timing.mock.lastCall?.[1]).toMatchObject({ useNativeDriver });
});

test('a box whose transform comes to have a percentage plays on without the native driver', () => {
  // The box starts its animation from a timer, even without a delay. Fake timers hold that start
  // back until the test lets it run.
  jest.useFakeTimers();
  const timing = jest.spyOn(Animated, 'timing');
  const boxAt = (transform: ViewStyle['transform']) => (
    <AnimatedBox animate={{ effect: 'fadeIn' }} style={{ transform }} />
  );
  const { rerender } = render(boxAt('translateX(0)'));
  // On a phone, this is what the start with the native driver does.
  Object.assign(timing.mock.lastCall![0], { __isNative: true });
  // The percentage switches the driver. If the box went on with the value marked above, the start
  // without the native driver would throw.
  rerender(boxAt('translateX(100%)'));
  expect(() => jest.runOnlyPendingTimers()).not.toThrow();
  jest.useRealTimers();
});

// "200ms" counts as 200, as a number is read from the front of a text. "odd" and `null` hold none
// and fall back to 1 and 1000. Endless play is -1 to `Animated.loop`.
test.each([
  [{ iterations: '3', duration: '200ms' }, 3, 200],
  [{ iterations: 'infinite' }, -1, 1000],
  [{ iterations: 'odd', duration: null }, 1, 1000],
])('%j plays %d times, %d ms each', (written, iterations, duration) => {
  const [timing, loop] = [jest.spyOn(Animated, 'timing'), jest.spyOn(Animated, 'loop')];
  render(<AnimatedBox animate={{ effect: 'fadeIn', ...(written as object) }} />);
  expect(timing.mock.lastCall?.[1]).toMatchObject({ duration });
  expect(loop.mock.lastCall?.[1]).toEqual({ iterations });
});
