/*
 * Draws one property as a fixed-height row of two cells, each holding a single line of text. The
 * render method hands the component itself to the style function, which takes the theme out of its
 * props and returns a new set of styles on each call. Props that `defaultProps` does not name end
 * up on the outer view.
 */
import { PureComponent } from 'react';
import { View, type ViewProps } from 'react-native';
import type { StyleContext } from '../base/styling';
import { layoutVariables, lightThemeVariables, type Theme } from '../themes';
import { PavTextBodyOne } from '../Typography';
import { getExtraProps, type Declared, type WithExtra } from '../utilities';

/** A theme set with backgrounds that no built-in set has. */
export interface PropertyTheme extends Theme {
  propertyNameBackgroundColor?: string;
  propertySectionHeaderBackgroundColor?: string;
  propertyValueBackgroundColor?: string;
}

export interface PavPropertyProps {
  name?: string;
  theme: PropertyTheme;
  value?: string;
}

/** A row with a name in its left third and a value in the rest. */
export class PavProperty extends PureComponent<WithExtra<PavPropertyProps, ViewProps>> {
  /**
   * Besides giving defaults, this list tells getExtraProps which props to hold back, so a prop
   * left out here would also be spread onto the outer view.
   */
  static defaultProps: Declared<PavPropertyProps> = { name: undefined, theme: lightThemeVariables, value: undefined };

  render() {
    // In the markup below, `style` follows the spread, so a `style` among the extra props gives
    // way to the row's own.
    const styles = getPavPropertyStyles(this);
    return (
      <View {...getExtraProps(this)} style={styles.base}>
        <View style={styles.name}>
          <PavTextBodyOne numberOfLines={1} style={styles.nameText}>
            {this.props.name}
          </PavTextBodyOne>
        </View>
        <View style={styles.value}>
          <PavTextBodyOne numberOfLines={1} style={styles.valueText}>
            {this.props.value}
          </PavTextBodyOne>
        </View>
      </View>
    );
  }
}

function getPavPropertyStyles({ props }: StyleContext<PavPropertyProps> = {}) {
  // A default covers an undefined theme but not null, hence the fallback.
  const theme: PropertyTheme = props?.theme ?? lightThemeVariables;
  const { borderColor, color } = theme;
  const cell = { justifyContent: 'center', paddingHorizontal: layoutVariables.marginM } as const;
  return {
    base: { flexDirection: 'row', height: layoutVariables.heightComponent, borderBottomWidth: 1, borderColor },
    name: {
      ...cell,
      flexBasis: '33%',
      backgroundColor: theme.propertyNameBackgroundColor,
      borderRightWidth: 1,
      borderColor,
    },
    value: { ...cell, flexBasis: '67%', backgroundColor: theme.propertyValueBackgroundColor },
    nameText: { color },
    valueText: { color },
  } as const;
}
