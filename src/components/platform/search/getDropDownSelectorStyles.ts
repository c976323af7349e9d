/*
 * Builds the drop-down's styles from the theme and merges them with the caller's `contextStyles`.
 * The theme is read on each call, so a result that is kept does not follow a later change of
 * theme.
 */
import type { TextStyle, ViewStyle } from 'react-native';
import { touchTarget } from '@/components/kit/contract';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { rootStore } from '@/core/stores/rootStore';

export interface DropDownSelectorStyles {
  container: ViewStyle;
  labelContainer: ViewStyle;
  labelText: TextStyle;
  inputContainer: ViewStyle;
  /**
   * Its automatic left margin takes up the free room in the row, which puts the icon at the far
   * end however short the selected text is.
   */
  inputIcon: TextStyle;
}

/**
 * `style` is the container's whole default, while border and padding belong to `inputContainer`.
 */
export function getDropDownSelectorStyles(contextStyles?: Partial<DropDownSelectorStyles>, style: ViewStyle = {}) {
  const theme = rootStore.themeStore.getSanitizedTheme();
  return mergeStyles<DropDownSelectorStyles>(
    {
      container: style,
      labelContainer: { marginTop: 0, marginBottom: 13 },
      labelText: {},
      inputContainer: {
        flexDirection: 'row',
        justifyContent: 'flex-start',
        alignItems: 'center',
        minHeight: touchTarget,
        borderWidth: theme.dropDownBorderWidth,
        borderStyle: theme.dropDownBorderStyle,
        borderColor: theme.dropDownBorderColor,
        borderRadius: theme.dropDownBorderRadius,
        paddingHorizontal: 13,
        paddingVertical: 6,
      },
      inputIcon: { marginLeft: 'auto', paddingLeft: 5 },
    },
    contextStyles,
  );
}
