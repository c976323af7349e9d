/*
 * Draws a pressable row with a text and a chevron, and turns a press into a request for the
 * opposite state. The row never changes by itself; its chevron and `aria-expanded` follow the
 * `isOpen` that comes back from the owner.
 */
import { Component } from 'react';
import { Pressable, Text, type GestureResponderEvent, type PressableProps } from 'react-native';
import { chevronOf } from '../../core/context';
import { PavIcon } from '../PavIcon';
import { row, type Styled } from '../base/styling';
import { layoutVariables } from '../themes';
import { getExtraProps, hideIf, type Declared, type WithExtra } from '../utilities';

/** What an expander gives to whichever component is its header. */
export interface ExpanderHeaderProps {
  isDisabled?: boolean;
  isOpen?: boolean;
  onIsOpenChange?: (isOpen: boolean, e: GestureResponderEvent) => void;
  text?: string;
}

type Props = ExpanderHeaderProps & Styled;

export class PavExpanderHeader extends Component<WithExtra<Props, PressableProps>> {
  static defaultProps: Declared<Props> = {
    isDisabled: false,
    isOpen: false,
    onIsOpenChange: undefined,
    style: {},
    text: '',
  };

  render() {
    const { isDisabled, isOpen, style, text } = this.props;
    const styles = getPavExpanderHeaderStyles();
    // The pressed opacity comes last in the list, so it also wins over an opacity in the caller's
    // style.
    return (
      <Pressable
        role="button"
        aria-expanded={isOpen}
        disabled={isDisabled}
        onPress={this.handleClick}
        style={({ pressed }) => [styles.base, style, pressed && { opacity: this.getActiveOpacity() }]}
        {...getExtraProps(this)}
      >
        <Text style={styles.header}>{text}</Text>
        {hideIf(isDisabled)(<PavIcon iconName={this.getIconIconName()} size="small" style={styles.icon} />)}
      </Pressable>
    );
  }

  getActiveOpacity() {
    return this.props.isDisabled ? 1 : 0.5;
  }

  getIconIconName() {
    return chevronOf(this.props.isOpen);
  }

  /**
   * An arrow function, so it keeps `this` when the Pressable calls it. It checks `isDisabled`
   * itself, which also covers direct calls. A missing `isOpen` counts as closed: the first press
   * asks for true.
   */
  readonly handleClick = (e: GestureResponderEvent) => {
    const { isDisabled, isOpen, onIsOpenChange } = this.props;
    if (!isDisabled) onIsOpenChange?.(!isOpen, e);
  };
}

/**
 * The text may shrink while the automatic margin pushes the chevron to the far end, so a long text
 * does not drive it out of the row. `as const` keeps values such as '600' as the literal types
 * that the styles require.
 */
const getPavExpanderHeaderStyles = () =>
  ({
    base: { ...row, height: layoutVariables.heightComponent, paddingHorizontal: layoutVariables.marginM },
    header: { flexShrink: 1, fontSize: 16, fontWeight: '600' },
    icon: { marginLeft: 'auto' },
  }) as const;
