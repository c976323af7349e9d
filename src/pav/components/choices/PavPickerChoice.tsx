/*
 * Draws one option of a picker as a pressable row, highlighted when its value is the selected one.
 * `PavPickerList` supplies `selectedValue` and `onSelect`; a press hands the whole component to
 * the core.
 */
import { Component } from 'react';
import { Pressable, type PressableProps } from 'react-native';
import { pavDropdownChoiceCore } from '../../core/logic/dropdown';
import { row, type StyleContext, type Styled } from '../base/styling';
import { layoutVariables, themeNamed } from '../themes';
import { PavTextBodyOne } from '../Typography';
import { getExtraProps, includeIf, type Declared, type WithExtra } from '../utilities';

export interface PavPickerChoiceProps extends Styled {
  onSelect?(value: unknown): void;
  selectedValue?: unknown;
  text?: string;
  value?: unknown;
}

/**
 * Keeps no state: the `aria-selected` flag and the highlight both come from `isMarked`, so they
 * cannot disagree. The owner's style follows the row's own in the list and wins where both set a
 * property.
 */
export class PavPickerChoice extends Component<WithExtra<PavPickerChoiceProps, PressableProps>> {
  static defaultProps: Declared<PavPickerChoiceProps> = {
    onSelect: undefined,
    selectedValue: undefined,
    style: undefined,
    text: undefined,
    value: undefined,
  };

  readonly core = pavDropdownChoiceCore;

  render() {
    return (
      <Pressable
        role="option"
        aria-selected={isMarked(this.props)}
        onPress={this.handleClick}
        style={[getPavPickerChoiceStyles(this).base, this.props.style]}
        {...getExtraProps(this)}
      >
        <PavTextBodyOne>{this.props.text}</PavTextBodyOne>
      </Pressable>
    );
  }

  readonly handleClick = () => this.core.handleClick(this);
}

/** Unlike the core's `getIsSelected`, this takes zero and false for values. */
const isMarked = ({ selectedValue, value }: PavPickerChoiceProps) => value != null && value === selectedValue;

/**
 * The match is strict. A value of 0 is highlighted for a selected 0 but not for "0", and a choice
 * without a value stays plain even while nothing is selected.
 */
const getPavPickerChoiceStyles = ({ props = {}, themeName }: StyleContext<PavPickerChoiceProps> = {}) => ({
  base: [
    {
      ...row,
      width: '100%',
      height: layoutVariables.heightComponent,
      paddingHorizontal: layoutVariables.marginM,
    } as const,
    includeIf(isMarked(props))({ backgroundColor: themeNamed(themeName).backgroundColorHover }),
  ],
});
