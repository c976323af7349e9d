/*
 * Checks that the floating bar and the lone button appear and vanish in the same way. Both run
 * through the same tests, under a clock that the tests move by hand.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { controlClock } from '@test/time/controlClock';
import { VisualizationFabToolbar, VisualizationFabToolbarFab } from '../..';

const passTime = controlClock();
const onPress = jest.fn();
/**
 * A query gives null for a missing button instead of throwing, so absence can be tested too.
 */
const button = () => screen.queryByRole('button', { name: 'Clip' });

describe.each([
  ['bar', (isOpen: boolean) => <VisualizationFabToolbar aria-label="Clip" isOpen={isOpen} onFabClick={onPress} />],
  [
    'lone button',
    (isOpen: boolean) => <VisualizationFabToolbarFab aria-label="Clip" isOpen={isOpen} onPress={onPress} />,
  ],
])('the floating %s', (_, piece) => {
  test('shows once it is open, and stays until it has faded out', async () => {
    // The mock is shared by both pieces, so presses from the earlier run must not count.
    onPress.mockClear();
    render(piece(false));
    expect(button()).toBeNull();

    screen.rerender(piece(true));
    fireEvent.press(button()!);
    expect(onPress).toHaveBeenCalledTimes(1);

    screen.rerender(piece(false));
    expect(button()).not.toBeNull();
    // Well past the fade of 180 ms, so the piece has had time to go.
    await passTime(1000);
    expect(button()).toBeNull();
  });

  test('stays when it is opened again while it closes', async () => {
    render(piece(true));
    screen.rerender(piece(false));
    screen.rerender(piece(true));
    await passTime(1000);
    expect(button()).not.toBeNull();
  });
});
