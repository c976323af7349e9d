/*
 * Tests the pull gesture by calling the view's responder handlers directly with made-up touches.
 * The cases cover which moves are taken as a pull, what a short pull shows, and that one drag asks
 * for one refresh.
 */
import { act, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { PullToRefreshView } from './PullToRefreshView';

const PROMPT = 'pull down to refresh';

/**
 * Renders the view and begins a drag at 100, 100, so the dx and dy of later calls are distances
 * from that start.
 */
function show(props: ComponentProps<typeof PullToRefreshView> = {}) {
  const onRefresh = jest.fn();
  const view = (more = {}) => <PullToRefreshView onRefresh={onRefresh} {...props} {...more} />;
  render(view());
  // Looks the handler up on each call, so after an update it uses the newest props. It returns the
  // handler's answer, and act applies the state changes before the test goes on.
  const send = (handler: string, dx = 0, dy = 0, fingers = 1) => {
    const nativeEvent = { pageX: 100 + dx, pageY: 100 + dy, touches: Array.from({ length: fingers }) };
    let answer: unknown;
    act(() => {
      answer = screen.getByTestId('pull-to-refresh').props[handler]({ nativeEvent });
    });
    return answer;
  };
  send('onStartShouldSetResponderCapture');
  return { onRefresh, send, update: (more: object) => screen.rerender(view(more)) };
}

// In turn: too short, just long enough, more sideways than down, upward, and with two fingers.
test.each([
  { dx: 0, dy: 9, isTaken: false },
  { dx: 3, dy: 10, isTaken: true },
  { dx: -30, dy: 20, isTaken: false },
  { dx: 0, dy: -40, isTaken: false },
  { dx: 0, dy: 40, fingers: 2, isTaken: false },
])('a move by $dx, $dy is taken: $isTaken', ({ dx, dy, fingers, isTaken }) => {
  expect(show().send('onMoveShouldSetResponderCapture', dx, dy, fingers)).toBe(isTaken);
});

// The drag starts while pulling is disabled, and enabling it midway must not let even a move of
// 200 through.
test('a drag that began as scrolling does not become a pull at the top', () => {
  const { send, update } = show({ enabled: false });
  update({ enabled: true });
  expect(send('onMoveShouldSetResponderCapture', 0, 200)).toBe(false);
});

test('a short pull prompts, and letting go asks for nothing', () => {
  const { send, onRefresh } = show();
  send('onResponderMove', 0, 107);
  expect(screen.getByText(PROMPT)).toBeTruthy();
  send('onResponderRelease');
  expect(screen.queryByText(PROMPT)).toBeNull();
  expect(onRefresh).not.toHaveBeenCalled();
});

test('one drag asks once, even if it outlasts the refresh; the next drag asks again', () => {
  const { send, update, onRefresh } = show();
  // Goes back to 50 and down again to 130, which must not ask a second time.
  for (const dy of [108, 120, 50, 130]) send('onResponderMove', 0, dy);
  update({ isLoading: true });
  expect(screen.getByText('Loading...')).toBeTruthy();
  update({ isLoading: false });
  // Still the same drag after the refresh has ended, so the count stays at one.
  send('onResponderMove', 0, 200);
  expect(screen.queryByText('Loading...')).toBeNull();
  expect(onRefresh).toHaveBeenCalledTimes(1);

  // Only a release and a new start make the next pull count.
  send('onResponderRelease');
  send('onStartShouldSetResponderCapture');
  send('onResponderMove', 0, 110);
  expect(onRefresh).toHaveBeenCalledTimes(2);
});
