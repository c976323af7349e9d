import '@test/app/strings';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { back } from '@/device/back';
import { ErrorPanel } from './ErrorPanel';

const children = [{ message: 'Too late', messageType: 'WARNING' }, {}];

test.each([
  { error: {}, texts: ['No message title provided', 'No message text provided', 'Stacktrace not available.'] },
  { error: { title: 'Saving', err: 'Disk full' }, texts: ['Saving', 'Disk full'] },
  { error: { err: { message: { code: 7 }, stack: {}, children: {} } }, texts: ['No message text provided'] },
  { error: { err: { message: 'Odd', children: [null] } }, texts: ['Odd', 'No message text provided'] },
  {
    error: { err: { message: 'Refused', stack: 'at save', children } },
    texts: ['Refused', 'Too late', 'No message text provided', 'at save'],
  },
])('an unfolded error shows $texts', ({ error, texts }) => {
  render(<ErrorPanel errors={[error]} />);
  expect(screen.queryByText(/Stacktrace|at save/)).toBeNull();
  fireEvent.press(screen.getByLabelText('Stack trace'));
  for (const text of texts) expect(screen.getByText(text)).toBeOnTheScreen();
});

test('the back button closes the panel and goes no further', () => {
  const listen = jest.spyOn(back, 'listen');
  const onClose = jest.fn();
  render(<ErrorPanel onClose={onClose} />);
  expect(listen.mock.lastCall?.[0]()).toBe(true);
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('a panel that nobody takes away lets go of the back button once it is closed', () => {
  const stop = jest.fn();
  jest.spyOn(back, 'listen').mockReturnValue(stop);
  render(<ErrorPanel />);
  expect(stop).not.toHaveBeenCalled();
  fireEvent.press(screen.getByText('Close'));
  expect(stop).toHaveBeenCalled();
});
