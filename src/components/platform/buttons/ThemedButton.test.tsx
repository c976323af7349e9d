/*
 * Checks the button from the outside, by role, name and style: what a press hands over, what is
 * shown in place of what, and how a change of theme arrives.
 */
import { act, render, screen, userEvent } from '@testing-library/react-native';
import { Text } from 'react-native';
import { rootStore } from '@/core/stores/rootStore';
import { BaseTheme } from '@/core/theme/BaseTheme';
import { ThemedButton } from './ThemedButton';

test('a press hands over the properties, unless the button is disabled', async () => {
  const onPress = jest.fn();
  render(<ThemedButton iconCls="settings" onPress={onPress} />);
  await userEvent.press(screen.getByRole('button', { name: 'Settings' }));
  screen.rerender(<ThemedButton iconCls="settings" onPress={onPress} disabled />);
  await userEvent.press(screen.getByRole('button'));
  // The one call comes from the first press, as the disabled button ignored the second. It carries
  // the properties as given, without the default for indicatorSize.
  expect(onPress.mock.calls).toEqual([[{ iconCls: 'settings', onPress }]]);
});

test('children replace the text, and the spinner replaces both but keeps the name', () => {
  render(
    <ThemedButton buttonText="Save">
      <Text>Own</Text>
    </ThemedButton>,
  );
  expect(screen.getByRole('button')).toHaveTextContent('Own');
  screen.rerender(<ThemedButton buttonText="Save" showIndicator />);
  // The text is gone from the content while the name stays, so a screen reader can still tell
  // which button is busy.
  expect(screen.getByRole('button', { name: 'Save', busy: true })).not.toHaveTextContent('Save');
});

test("a tenant's colours reach a button that is already drawn", () => {
  render(<ThemedButton buttonText="Save" contextStyles={{ buttonType: 'secondary' }} />);
  // The theme changes after the first drawing, with no rerender by the test: only the button's own
  // observing can bring the red in.
  act(() => rootStore.themeStore.setTheme(new BaseTheme({ colors: { primary: 'red' } })));
  expect(screen.getByRole('button')).toHaveStyle({ borderColor: 'red', backgroundColor: 'transparent' });
  expect(screen.getByText('Save')).toHaveStyle({ color: 'red' });
});
