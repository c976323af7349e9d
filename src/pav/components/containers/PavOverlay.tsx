/*
 * Lays a black sheet over its parent and fades it between clear and half opaque. The flag starts
 * at the first `isOpen`, so there is no fade at mount, and it follows the prop after each update.
 * A closed sheet stays mounted but is put out of reach.
 */
import { Component } from 'react';
import { Animated, type ViewProps } from 'react-native';
import { outOfReachIf } from '@/device/layers/outOfReachIf';
import { PANEL_DURATION } from '../../core/animation';
import { AnimatedFlag, hasNativeDriver } from '../base/motion';
import { fillParent, type Styled } from '../base/styling';
import { getExtraProps, type Declared, type WithExtra } from '../utilities';

interface Props extends Styled {
  isOpen: boolean;
}

/** Dims its parent. Inside a `TouchableWithoutFeedback` it takes that touchable's presses. */
export class PavOverlay extends Component<WithExtra<Props, ViewProps>> {
  static defaultProps: Declared<Props> = { isOpen: false, style: undefined };

  private readonly fade = new AnimatedFlag(this.props.isOpen, {
    duration: PANEL_DURATION,
    useNativeDriver: hasNativeDriver,
  });

  componentDidUpdate() {
    this.fade.follow(this.props.isOpen);
  }

  render() {
    const { isOpen, style } = this.props;
    // The animated opacity stands after the caller's style, so it wins. The extra props have to
    // reach this view, because a `TouchableWithoutFeedback` works by giving its child handlers as
    // props.
    return (
      <Animated.View
        style={[shade, style, { opacity: this.fade.between(0, 0.5) }]}
        {...getExtraProps(this)}
        {...outOfReachIf(!isOpen)}
      />
    );
  }
}

const shade = { ...fillParent, backgroundColor: 'black' };
