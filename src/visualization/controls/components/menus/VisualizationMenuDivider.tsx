/*
 * Draws a thin horizontal rule to part the entries of a menu, with an optional caption in capitals
 * above it.
 */
import { memo } from 'react';
import { View, type ViewProps } from 'react-native';
import { PavTextBodyOne } from '@/pav/components';
import { neutralScale } from '@/pav/components/scales';
import { layoutVariables } from '@/pav/components/themes';
import type { Style, Styles } from '../looks';

interface Props extends ViewProps {
  /** A caption above the rule. */
  text?: string;
}

export const VisualizationMenuDivider = memo(function VisualizationMenuDivider({ text, style, ...extraProps }: Props) {
  // The caption is tested with `!!` because a bare empty string would be left as a child of the
  // View, and React Native takes text only inside a Text.
  const styles = getVisualizationMenuDividerStyles(style);
  return (
    <View {...extraProps} style={styles.base}>
      {!!text && <PavTextBodyOne style={styles.text}>{text.toUpperCase()}</PavTextBodyOne>}
      <View style={styles.rule} />
    </View>
  );
});

const { marginM, marginS, marginXS } = layoutVariables;

const getVisualizationMenuDividerStyles = (style: Style) =>
  ({
    base: [{ marginVertical: marginS }, style],
    text: { marginHorizontal: marginM, marginBottom: marginXS, color: neutralScale[8] },
    rule: { height: 1, backgroundColor: neutralScale[2] },
  }) satisfies Styles;
