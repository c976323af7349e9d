/*
 * Checks the color of a busy tile's spinner: the theme's own where it stands out from the ground,
 * the text's where it does not.
 */
import { render, screen } from '@testing-library/react-native';
import { ActivityIndicator } from 'react-native';
import { rootStore } from '@/core/zucore';
import { BaseTheme } from '@/core/theme/BaseTheme';
import { WorkbenchAction } from '@/sdk';
import { LauncherTile } from './LauncherTile';

test.each([
  { what: 'blue on the blue tile', overrides: {}, color: '#ffffff' },
  { what: 'clear on the blue tile', overrides: { pageLoadingIndicatorColor: 'gold' }, color: 'gold' },
  { what: 'blue on white', overrides: { workbenchLauncherIconBackgroundColor: 'white' }, color: '#0370A3' },
])('a spinner that would be $what is $color', ({ overrides, color }) => {
  // The store is shared and keeps its theme after a test, so each row sets its own before drawing.
  rootStore.themeStore.setTheme(new BaseTheme(overrides));
  const launcher = Object.assign(new WorkbenchAction(), { id: 'report', name: 'Report' });
  // The active ID is the launcher's own, which makes the tile draw the spinner in place of an
  // icon.
  render(<LauncherTile launcher={launcher} activeLauncherId="report" onPress={jest.fn()} />);
  expect(screen.UNSAFE_getByType(ActivityIndicator).props.color).toBe(color);
});
