/*
 * Renders windows beside and inside each other, and checks when each may show and where a toast
 * appears. The windows wait on two things: an older sibling, and the system screens in
 * `systemScreens`, whose state is shared by all tests. Fake timers stand in for the delays of
 * closing screens and toasts.
 */
import { act, render, screen, within } from '@testing-library/react-native';
import { Modal, Text } from 'react-native';
import { ModalWindow } from '@/device/modalWindow/ModalWindow';
import { toast } from '@/device/toast';
import { systemScreens } from './systemScreens';

/**
 * The error stands before the menu in the tree but is opened after it in the first test, so the
 * turn must go by the time of opening and not by position.
 */
const App = ({ hasMenu = false, hasError = false }) => (
  <>
    {hasError && (
      <ModalWindow label="Window">
        <Text>Error</Text>
      </ModalWindow>
    )}
    {hasMenu && (
      <ModalWindow label="Window">
        <ModalWindow label="Window">
          <Text>Submenu</Text>
        </ModalWindow>
      </ModalWindow>
    )}
    <toast.Host />
  </>
);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('on iOS a window waits for the one beside it, but not for the one around it', () => {
  render(<App hasMenu />);
  screen.rerender(<App hasMenu hasError />);
  expect(screen.getByText('Submenu')).toBeTruthy();
  expect(screen.queryByText('Error')).toBeNull();

  screen.rerender(<App hasError />);
  expect(screen.getByText('Error')).toBeTruthy();
});

test.each(['an answer', 'a press in the app'])(
  'on iOS a window waits for the share sheet, which ends with %s',
  async (end) => {
    let close = () => {};
    const openSheet = () => systemScreens.during(new Promise<void>((closed) => (close = closed)));
    void openSheet();
    render(<App hasError />);
    expect(screen.queryByText('Error')).toBeNull();
    await act(async () => {
      if (end === 'an answer') close();
      else systemScreens.notePress();
      // An answered screen counts as open for another 600 ms, which this has to pass.
      await jest.advanceTimersByTimeAsync(1000);
    });
    expect(screen.getByText('Error')).toBeTruthy();
    // A window that is already open must stay when a sheet comes over it. Only one that has yet to
    // open waits.
    act(() => void openSheet());
    expect(screen.getByText('Error')).toBeTruthy();
    // This sheet never answers. Left in the shared set, it would keep the windows of the next test
    // shut.
    act(() => systemScreens.notePress());
  },
);

test.each([
  { closesAfter: 500, isHandedOn: true },
  { closesAfter: 2500, isHandedOn: false },
])('a toast shows in the open window, which closes after $closesAfter ms', ({ closesAfter, isHandedOn }) => {
  render(<App />);
  screen.rerender(<App hasError />);
  act(() => toast.show('Copied', { duration: 'short', position: 'bottom' }));
  expect(within(screen.UNSAFE_getByType(Modal)).getByText('Copied')).toBeTruthy();

  // After 500 ms the toast still has time left, so the app's own host must show it once the window
  // is gone. After 2500 ms it is over and must not come back.
  act(() => jest.advanceTimersByTime(closesAfter));
  screen.rerender(<App />);
  expect(Boolean(screen.queryByText('Copied'))).toBe(isHandedOn);
});
