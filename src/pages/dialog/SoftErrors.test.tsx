/*
 * Renders a refusal in two dark themes and checks that its text stands out from the panel behind
 * it.
 */
import '@test/app/strings';
import { render, screen } from '@testing-library/react-native';
import { StyleSheet, type ViewProps } from 'react-native';
import { rootStore, themes } from '@/core/zucore';
import { SoftErrors } from './SoftErrors';

// A light menu colour is kept for the text; the dark #45494e would be lost on #1e2226, so
// fontDefault is expected in its place.
test.each([
  { alternate1: '#d5d8dc', expected: '#d5d8dc' },
  { alternate1: '#45494e', expected: '#f0f2f4' },
])('the reason of a refusal can be read in a dark theme whose menus are $alternate1', ({ alternate1, expected }) => {
  const colors = { panel: '#1e2226', fontDefault: '#f0f2f4', alternate1 };
  rootStore.themeStore.setTheme(new themes.BaseTheme({ colors }));
  render(<SoftErrors errors={[{ title: 'Saving', err: 'Title is required' }]} onClose={jest.fn()} />);
  const reason = screen.getByText('Title is required');
  expect(reason).toHaveStyle({ color: expected });
  expect(groundOf(reason)).toBe(colors.panel);
});

interface Drawn {
  props: ViewProps;
  parent: Drawn | null;
}

/**
 * Climbs from the text to the nearest ancestor that paints a background. Without the themed layer
 * it would arrive at the white panel, and undefined means that nothing is painted at all.
 */
function groundOf(element: Drawn | null): unknown {
  if (!element) return undefined;
  const { backgroundColor } = StyleSheet.flatten(element.props.style) ?? {};
  return backgroundColor && backgroundColor !== 'transparent' ? backgroundColor : groundOf(element.parent);
}
