/*
 * Turns the theme and the state of a button into one set of styles, which mergeStyles joins with
 * the caller's. The theme is read afresh at each call, so a component that calls this while
 * rendering must be an observer to follow a change of theme.
 */
import type { ColorValue, TextStyle, ViewStyle } from 'react-native';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { rootStore } from '@/core/stores/rootStore';

interface Styles {
  button: ViewStyle;
  buttonText: TextStyle;
  textContainer: ViewStyle;
  iconTextContainer: ViewStyle;
  buttonTextContainer: ViewStyle;
  icon: TextStyle;
  activityIndicator: { color?: ColorValue };
}

export interface ThemedButtonStyles extends Partial<Styles> {
  /** Anything but "secondary" is primary. */
  buttonType?: string;
}

export function getThemedButtonStyles(contextStyles: ThemedButtonStyles | undefined, disabled?: boolean) {
  const theme = rootStore.themeStore.getSanitizedTheme();
  // Only the exact word "secondary" counts; undefined or "Secondary" gives Primary. The result is
  // part of the theme's keys below: Secondary reads buttonSecondaryBackgroundColor and
  // fonts.buttonSecondary.
  const type = contextStyles?.buttonType === 'secondary' ? 'Secondary' : 'Primary';
  return mergeStyles<Styles>(
    {
      button: {
        backgroundColor: theme[`button${type}BackgroundColor`],
        borderColor: theme[`button${type}BorderColor`],
        borderRadius: 3,
        borderWidth: 1,
        padding: 10,
        opacity: disabled ? 0.5 : 1,
      },
      buttonText: { ...theme.fonts[`button${type}`], textAlign: 'center' },
      textContainer: { backgroundColor: 'transparent' },
      iconTextContainer: {},
      buttonTextContainer: {},
      icon: { color: theme[`buttonIcon${type}Color`], fontSize: theme.buttonIconSize },
      activityIndicator: { color: theme.statusLoadingIndicatorColor },
    },
    contextStyles,
  );
}
