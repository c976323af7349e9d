/*
 * Draws a rounded bar that floats over its surroundings and lays its children out in a row. The
 * caller's style comes after the base style, so it decides where the absolutely placed bar sits,
 * and it may move it with animated values. Its colour follows the `theme` prop.
 */
import { Component, type ReactNode } from 'react';
import { Animated, View, type ViewProps } from 'react-native';
import { neutralScale } from '../scales';
import { centered, type StyleContext } from '../base/styling';
import { layoutVariables } from '../themes';
import { getExtraProps, getIOSElevation, type Declared, type WithExtra } from '../utilities';

interface Props {
  children?: ReactNode;
  /** May hold animated values. */
  style: Animated.AnimatedProps<ViewProps>['style'];
  /** Any name but "dark" is light. */
  theme: string;
}

export class PavFloatingToolbar extends Component<WithExtra<Props, ViewProps>> {
  static defaultProps: Declared<Props> = { children: undefined, style: {}, theme: 'light' };

  render() {
    const styles = getPavFloatingToolbarStyles(this);
    return (
      <Animated.View style={[styles.base, this.props.style]} {...getExtraProps(this)}>
        <View style={styles.content}>{this.props.children}</View>
      </Animated.View>
    );
  }
}

/**
 * The radius equals the whole height, more than the half that is needed, so the ends are fully
 * round. `elevation` gives a shadow on Android alone, hence the separate iOS one. Called without
 * props, it takes the light colour, index 0.
 */
function getPavFloatingToolbarStyles({ props }: StyleContext<Props> = {}) {
  const { heightEntity, marginS } = layoutVariables;
  return {
    base: {
      ...centered,
      position: 'absolute',
      height: heightEntity,
      marginHorizontal: marginS,
      paddingHorizontal: 24,
      borderRadius: heightEntity,
      backgroundColor: neutralScale[props?.theme === 'dark' ? 7 : 0],
      elevation: 4,
      ...getIOSElevation(4),
    },
    content: { ...centered, flexDirection: 'row' },
  } as const;
}
