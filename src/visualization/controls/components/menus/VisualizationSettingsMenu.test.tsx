/*
 * Checks that a tap on a switch reports the whole record, the name and the new value in a single
 * call.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { VisualizationSettingsMenu } from './VisualizationSettingsMenu';

test.each([
  { name: 'Shadows', isOn: true },
  { name: 'Grid', isOn: false },
])('a tap on $name reports a new record with that one switch turned over', ({ name, isOn }) => {
  // Frozen, so a handler that wrote into the owner's record would throw here.
  const settings = Object.freeze({ Shadows: 'yes', Grid: 0 });
  const onSettingsChange = jest.fn();
  render(<VisualizationSettingsMenu isOpen settings={settings} onSettingsChange={onSettingsChange} />);
  fireEvent.press(screen.getByRole('switch', { name, checked: isOn }));
  expect(onSettingsChange.mock.calls).toEqual([[{ ...settings, [name]: !isOn }, name, !isOn]]);
});
