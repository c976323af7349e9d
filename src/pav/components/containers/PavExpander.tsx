/*
 * Puts a header above a section that exists only while `isOpen` is true. It holds no state: the
 * header asks for a change through `onIsOpenChange`, and the owner has to answer with a new
 * `isOpen`.
 */
import { Component, type JSXElementConstructor, type ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';
import type { Styled } from '../base/styling';
import { getExtraProps, showIf, type Declared, type WithExtra } from '../utilities';
import { PavExpanderHeader, type ExpanderHeaderProps } from './PavExpanderHeader';

interface Props extends Omit<ExpanderHeaderProps, 'text'>, Styled {
  /** Not mounted while the section is closed. */
  children?: ReactNode;
  headerComponent: JSXElementConstructor<ExpanderHeaderProps>;
  headerText?: string;
}

export class PavExpander extends Component<WithExtra<Props, ViewProps>> {
  /**
   * An undefined value passed on to the default header makes React fill in that header's own
   * defaults, such as false for `isOpen`. Another header component has to cope with undefined
   * itself.
   */
  static defaultProps: Declared<Props> = {
    children: undefined,
    headerComponent: PavExpanderHeader,
    headerText: undefined,
    isDisabled: undefined,
    isOpen: undefined,
    onIsOpenChange: undefined,
    style: {},
  };

  render() {
    const { children, headerComponent: Header, headerText, isDisabled, isOpen, onIsOpenChange, style } = this.props;
    // Closing unmounts the children, so any state inside them is lost.
    return (
      <View style={style} {...getExtraProps(this)}>
        <Header isDisabled={isDisabled} isOpen={isOpen} onIsOpenChange={onIsOpenChange} text={headerText} />
        {showIf(isOpen)(<View>{children}</View>)}
      </View>
    );
  }
}
