import { fireEvent, render, screen } from '@testing-library/react-native';
import { DebugToolsTarget } from './DebugToolsTarget';

jest.useFakeTimers();

test.each([
  { pause: 19_999, unlocks: 1 },
  { pause: 20_000, unlocks: 0 },
])('a tenth tap $pause ms after the first', ({ pause, unlocks }) => {
  const onUnlock = jest.fn();
  render(<DebugToolsTarget onUnlock={onUnlock} />);
  const tap = () => fireEvent.press(screen.getByTestId('debugToolsTarget'));
  for (let count = 0; count < 9; count++) tap();
  jest.advanceTimersByTime(pause);
  tap();
  expect(onUnlock).toHaveBeenCalledTimes(unlocks);
});
