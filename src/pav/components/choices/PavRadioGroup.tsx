/*
 * Turns separate radio buttons into one choice by cloning each with an `isActive` worked out from
 * the group's `value` and a shared handler that passes presses on to the owner.
 */
import { Children, cloneElement, Component, isValidElement, type ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';
import { getExtraProps, type Declared, type WithExtra } from '../utilities';
import type { PavRadioButtonProps } from './PavRadioButton';

interface Props {
  /** `PavRadioButton` elements. */
  children?: ReactNode;
  onValueChange?(value: unknown): void;
  value?: unknown;
}

export class PavRadioGroup extends Component<WithExtra<Props, ViewProps>> {
  static defaultProps: Declared<Props> = { children: undefined, onValueChange: undefined, value: undefined };

  /**
   * The clone's props replace the child's own. With a `value` of 2, buttons holding 1, 2 and 3 get
   * false, true and false. Other children, such as text, pass through unchanged.
   */
  render() {
    const { children, value } = this.props;
    return (
      <View role="radiogroup" {...getExtraProps(this)}>
        {Children.map(children, (child) =>
          isValidElement<PavRadioButtonProps>(child)
            ? cloneElement(child, { isActive: child.props.value === value, onSelectChange: this.handleSelectChange })
            : child,
        )}
      </View>
    );
  }

  readonly handleSelectChange = (value: unknown) => this.props.onValueChange?.(value);
}
