import { act, render, screen, within } from '@testing-library/react-native';
import { Modal, Text } from 'react-native';
import { ModalWindow } from '@/device/modalWindow/ModalWindow';
import { toast } from '@/device/toast';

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

test.each([
  { closesAfter: 500, isHandedOn: true },
  { closesAfter: 2500, isHandedOn: false },
])('a toast shows in the open window, which closes after $closesAfter ms', ({ closesAfter, isHandedOn }) => {
  render(<App />);
  screen.rerender(<App hasError />);
  act(() => toast.show('Copied', { duration: 'short', position: 'bottom' }));
  expect(within(screen.UNSAFE_getByType(Modal)).getByText('Copied')).toBeTruthy();

  act(() => jest.advanceTimersByTime(closesAfter));
  screen.rerender(<App />);
  expect(Boolean(screen.queryByText('Copied'))).toBe(isHandedOn);
});
