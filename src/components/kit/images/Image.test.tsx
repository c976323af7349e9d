/*
 * Checks how a picture is fitted, that a new address gets a new native view, and when the
 * placeholder answers presses.
 */
import { render, screen, userEvent } from '@testing-library/react-native';
import { Image } from '@/components/kit';

test.each([
  { stretch: false, resizeMode: 'contain', style: { width: 40, height: 25 } },
  { stretch: true, resizeMode: 'stretch', style: { height: 25 } },
])('a picture is drawn to $resizeMode', ({ stretch, resizeMode, style }) => {
  // No height is given, so the default of 25 shows up. A stretched picture loses its width of 40,
  // which would keep it from filling the container.
  render(<Image imageSrc="https://works.example/a.png" width={40} stretch={stretch} testID="i" />);
  const { props } = screen.getByTestId('i__image');
  expect([props.source, props.resizeMode, props.style]).toEqual([
    { uri: 'https://works.example/a.png' },
    resizeMode,
    style,
  ]);
});

test('no picture stays on a phone in the place of the next one while that is loading', () => {
  render(<Image imageSrc="https://works.example/red.png" testID="i" />);
  const former = screen.getByTestId('i__image');
  screen.rerender(<Image imageSrc="https://works.example/green.png" testID="i" />);
  // The address is the element's key, so a changed address mounts another element instead of
  // updating the old one.
  expect(screen.getByTestId('i__image')).not.toBe(former);
});

test('the placeholder can be pressed, unless it is disabled or loading', async () => {
  const onPress = jest.fn();
  render(<Image onPress={onPress} />);
  await userEvent.press(screen.getByRole('button'));
  screen.rerender(<Image onPress={onPress} disabled />);
  await userEvent.press(screen.getByRole('button'));
  expect(onPress).toHaveBeenCalledTimes(1);
  // The indicator replaces the whole control, handler or not.
  screen.rerender(<Image onPress={onPress} showLoadingIndicator />);
  expect(screen.queryByRole('button')).toBeNull();
});
