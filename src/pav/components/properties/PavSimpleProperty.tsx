/*
 * Shows a name in small, subtle text with its value in larger text below. The owner's `style`
 * comes after the base style in the array, so it wins where both set the same key.
 */
import { Component } from 'react';
import { Text, View, type ViewProps } from 'react-native';
import type { StyleContext, Styled } from '../base/styling';
import { layoutVariables, themeNamed } from '../themes';
import { getExtraProps, type Declared, type WithExtra } from '../utilities';

interface Props extends Styled {
  name?: string;
  value?: string;
}

/** A name above its value. */
export class PavSimpleProperty extends Component<WithExtra<Props, ViewProps>> {
  /**
   * Because `style` is named here, the extra props spread after it in render cannot replace the
   * merged style.
   */
  static defaultProps: Declared<Props> = { name: undefined, style: undefined, value: undefined };

  render() {
    const { name, style, value } = this.props;
    const styles = getPavSimplePropertyStyles();
    return (
      <View style={[styles.base, style]} {...getExtraProps(this)}>
        <Text style={styles.name}>{name}</Text>
        <Text style={styles.value}>{value}</Text>
      </View>
    );
  }
}

/**
 * Without a context the theme name is undefined, for which themeNamed gives the light set.
 */
const getPavSimplePropertyStyles = ({ themeName }: StyleContext = {}) => ({
  base: { paddingHorizontal: layoutVariables.marginM, paddingBottom: layoutVariables.marginM },
  name: { fontSize: 14, marginBottom: layoutVariables.marginXS, color: themeNamed(themeName).colorSubtle },
  value: { fontSize: 16 },
});
