/*
 * Shows the chosen option in a read-only field and opens a sliding window that lists all the
 * options. Each render first builds the choice elements from `items` or `children`, then gives
 * their props to the core to find the field's text, so both views come from the same list.
 * Pressing a choice reports its value through the core and closes the window. The chosen value
 * belongs to the owner; only the open flag is kept here.
 */
import { Children, cloneElement, Component, isValidElement, type ReactElement, type ReactNode } from 'react';
import { Platform, Pressable, ScrollView, View, type PressableProps, type Role } from 'react-native';
import { pavDropdownListCore } from '../../core/logic/dropdown';
import { safeGet, type Accessor } from '../../core/utilities';
import { PavIconButton } from '../actions/PavIconButton';
import { centered, row } from '../base/styling';
import { layoutVariables } from '../themes';
import { PavTextTitle } from '../Typography';
import { getExtraProps, getIOSElevation, type Declared, type WithExtra } from '../utilities';
import { PavInput } from './PavInput';
import { PavPickerChoice, type PavPickerChoiceProps } from './PavPickerChoice';
import { SlidingWindow } from './SlidingWindow';

interface Props {
  /** `PavPickerChoice` elements, shown while there are no `items`. */
  children?: ReactNode;
  isDisabled?: boolean;
  /**
   * As soon as this holds one item, `children` are ignored.
   */
  items: readonly object[];
  label?: string;
  /** Only told: the list opens and closes by itself. */
  onIsOpenChange?: (isOpen: boolean) => void;
  onValueChange?(value: unknown): void;
  placeholder?: string;
  /** Shown in place of the chosen choice's text. */
  text?: string;
  textAccessor: Accessor<string>;
  title?: string;
  value?: unknown;
  valueAccessor: Accessor;
}

/**
 * Shared by all lists of the module and raised once per instance, so that the ids which tie a
 * field to its window stay distinct: "pav-picker-list-1", then "pav-picker-list-2".
 */
let listCount = 0;

/** Only a browser knows the role that options belong in. */
const listRole = (Platform.OS === 'web' ? 'listbox' : 'list') as Role;

/** A field that shows the chosen one of several choices, and opens a window with all of them. */
export class PavPickerList extends Component<WithExtra<Props, PressableProps>, { isOpen: boolean }> {
  static defaultProps: Declared<Props> = {
    children: undefined,
    isDisabled: undefined,
    items: [],
    label: undefined,
    onIsOpenChange: undefined,
    onValueChange: undefined,
    placeholder: undefined,
    text: undefined,
    textAccessor: '',
    title: undefined,
    value: undefined,
    valueAccessor: '',
  };

  readonly core = pavDropdownListCore;
  state = { isOpen: false };

  /**
   * Must stand before `textId`, which is built from it as the fields are set up in order.
   */
  private readonly listId = `pav-picker-list-${++listCount}`;
  private readonly textId = `${this.listId}-text`;

  /**
   * The outer `Pressable` does the work of the control. The `PavInput` inside is only its picture:
   * it takes no pointer events, cannot be edited, and both it and its caret are out of the tab
   * order. Its `id` still reaches the text field as an undeclared prop, which is what
   * `aria-describedby` points to.
   */
  render() {
    const { props, state } = this;
    const styles = getPavPickerListStyles();
    const choices = this.getChoices();
    const text = props.text || this.core.getSelectedChoiceText({ props, choices: choices.map((one) => one.props) });
    return (
      <>
        <Pressable
          role="combobox"
          aria-expanded={state.isOpen}
          aria-controls={state.isOpen ? this.listId : undefined}
          aria-label={props.label || props.title}
          // A phone tells the value; a browser tells the text of the hidden field, with any name that the caret has.
          accessibilityValue={{ text }}
          aria-describedby={this.textId}
          disabled={props.isDisabled}
          onPress={this.open}
          {...getExtraProps(this)}
        >
          <View aria-hidden pointerEvents="none">
            <PavInput
              id={this.textId}
              editable={false}
              tabIndex={-1}
              iconProps={{ iconName: this.core.getInputCaretIconName(this), tabIndex: -1, 'aria-label': '' }}
              label={props.label}
              placeholder={props.placeholder}
              value={text}
            />
          </View>
        </Pressable>
        <SlidingWindow isOpen={state.isOpen} onRequestClose={this.close} style={styles.screen}>
          <View style={styles.panel}>
            <View style={styles.header}>
              <PavTextTitle numberOfLines={1} style={styles.title}>
                {props.title}
              </PavTextTitle>
              <PavIconButton iconName="close" onPress={this.close} />
            </View>
            <ScrollView
              id={this.listId}
              role={listRole}
              aria-label={props.title}
              bounces={false}
              keyboardShouldPersistTaps="handled"
            >
              {choices}
            </ScrollView>
          </View>
        </SlidingWindow>
      </>
    );
  }

  /**
   * `Children.toArray` drops null and booleans, and the filter drops plain text, so null, "a" and
   * one choice leave just the choice. The shared props are laid on last and replace any `onSelect`
   * or `selectedValue` that a child brought along.
   */
  private getChoices(): ReactElement<PavPickerChoiceProps>[] {
    const { children, items, textAccessor, value, valueAccessor } = this.props;
    const shared = { onSelect: this.handleChoiceSelect, selectedValue: value };
    if (!items.length)
      return Children.toArray(children)
        .filter(isValidElement<PavPickerChoiceProps>)
        .map((child) => cloneElement(child, shared));
    // The position serves as key, so after a reordering the rows stay in place and receive new
    // props.
    return items.map((item, index) => (
      <PavPickerChoice
        key={index}
        text={safeGet('', textAccessor, item)}
        value={safeGet(undefined, valueAccessor, item)}
        {...shared}
      />
    ));
  }

  readonly open = () => this.setIsOpen(true);
  readonly close = () => this.setIsOpen(false);

  /**
   * Reports first and closes afterwards, also when the chosen value is the current one. The field
   * shows the new choice once the owner passes the new `value`.
   */
  readonly handleChoiceSelect = (value: unknown) => {
    this.core.handleChoiceSelect({ props: this.props, value });
    this.close();
  };

  /**
   * Closing a closed list stops at the guard, so the owner is not told again. The callback follows
   * `setState` directly and may run before the change is drawn.
   */
  private setIsOpen(isOpen: boolean) {
    if (isOpen === this.state.isOpen) return;
    this.setState({ isOpen });
    this.props.onIsOpenChange?.(isOpen);
  }
}

/**
 * The panel fills the width up to 480 and may shrink in height, which leaves the list inside to
 * scroll on a low screen. The title's `flex` pushes the close button to the far end.
 */
function getPavPickerListStyles() {
  const { heightComponent, heightEntity, marginL, marginM, marginS } = layoutVariables;
  return {
    screen: { ...centered, paddingVertical: heightComponent, paddingHorizontal: marginL },
    panel: {
      flexShrink: 1,
      width: '100%',
      maxWidth: 480,
      maxHeight: 800,
      backgroundColor: 'white',
      elevation: 4,
      ...getIOSElevation(4),
    },
    header: { ...row, height: heightEntity, paddingLeft: marginM, paddingRight: marginS },
    title: { flex: 1 },
  } as const;
}
