/*
 * Builds a field's styles from the current theme's fonts, with the caller's style last so that it
 * wins over the default margins.
 */
import type { ViewStyle } from 'react-native';
import { rootStore } from '@/core/stores/rootStore';

export function floatingLabelTextFieldStyles(style?: ViewStyle) {
  const { fonts } = rootStore.themeStore.getSanitizedTheme();
  return {
    container: { flexGrow: 1, margin: 13, marginTop: 0, ...style },
    textField: fonts.default,
    errorState: { container: {}, textField: fonts.error, errorText: fonts.error },
  };
}
