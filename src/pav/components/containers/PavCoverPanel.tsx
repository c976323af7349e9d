/*
 * Moves an absolutely placed panel by its left margin, from minus its own width to 0. The owner
 * holds `isOpen`; each update passes it to the animated flag, whose value the render turns into
 * the margin. While closed, the panel stays mounted but out of reach.
 */
import { Component } from 'react';
import { Animated, type ViewProps } from 'react-native';
import { outOfReachIf } from '@/device/layers/outOfReachIf';
import { createStyleSheet } from '../createStyleSheet';
import { AnimatedFlag, panelTiming } from '../base/motion';
import { overridesOf, type StyleContext, type Styled } from '../base/styling';
import { themeNamed } from '../themes';
import { getExtraProps, type Declared, type WithExtra } from '../utilities';

interface Props {
  isOpen: boolean;
  panelWidth: number;
}

/** Slides in over its parent's content from beyond the left edge. */
export class PavCoverPanel extends Component<WithExtra<Props, ViewProps>> {
  static defaultProps: Declared<Props> = { isOpen: false, panelWidth: 256 };

  /**
   * Takes the first `isOpen` as it is, so a panel that mounts open is in place without a slide.
   */
  private readonly slide = new AnimatedFlag(this.props.isOpen, panelTiming);

  componentDidUpdate() {
    this.slide.follow(this.props.isOpen);
  }

  render() {
    return (
      <Animated.View
        {...getExtraProps(this)}
        {...outOfReachIf(!this.props.isOpen)}
        style={[getPavCoverPanelStyles(this).base, { marginLeft: this.getMarginLeft() }]}
      />
    );
  }

  /**
   * With the default width, this runs from -256 to 0. A margin is a layout property, which React
   * Native's native driver cannot animate, so `panelTiming` has to leave that driver off.
   */
  getMarginLeft() {
    return this.slide.between(-this.props.panelWidth, 0);
  }
}

const getPavCoverPanelStyles = ({ props, themeName }: StyleContext<Props & Styled> = {}) =>
  createStyleSheet({
    common: {
      base: {
        display: 'flex',
        position: 'absolute',
        top: 0,
        bottom: 0,
        left: 0,
        width: props?.panelWidth ?? 0,
        backgroundColor: themeNamed(themeName).backgroundColor,
      },
    },
    overrides: overridesOf(props),
  });
