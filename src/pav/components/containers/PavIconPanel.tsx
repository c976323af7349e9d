/*
 * Animates a column between 56 and 256 wide. The owner's `isOpen` reaches the animated flag after
 * each update, and the render turns the flag into a width. Unlike a panel that slides away, this
 * one stays usable while closed, so nothing here puts it out of reach.
 */
import { PureComponent } from 'react';
import { Animated, type ViewProps } from 'react-native';
import { createStyleSheet } from '../createStyleSheet';
import { AnimatedFlag, panelTiming } from '../base/motion';
import { overridesOf, type StyleContext, type Styled } from '../base/styling';
import { themeNamed } from '../themes';
import { getExtraProps, type Declared, type WithExtra } from '../utilities';

interface Props {
  isOpen: boolean;
}

/** A column that is wide enough for icons while closed, and for their texts too while open. */
export class PavIconPanel extends PureComponent<WithExtra<Props, ViewProps>> {
  static defaultProps: Declared<Props> = { isOpen: false };

  private readonly growth = new AnimatedFlag(this.props.isOpen, panelTiming);

  componentDidUpdate() {
    this.growth.follow(this.props.isOpen);
  }

  render() {
    const { animation, base } = getPavIconPanelStyles(this);
    // Width is a layout property, so this run cannot use React Native's native driver.
    const width = this.growth.between(animation.width.collapsed, animation.width.expanded);
    // The animated width comes last: a width in the caller's style must not stop the movement.
    return <Animated.View {...getExtraProps(this)} style={[base, { width }]} />;
  }
}

const getPavIconPanelStyles = ({ props, themeName }: StyleContext<Styled> = {}) =>
  createStyleSheet({
    common: {
      animation: { width: { collapsed: 56, expanded: 256 } },
      base: { backgroundColor: themeNamed(themeName).backgroundColor },
    },
    overrides: overridesOf(props),
  });
