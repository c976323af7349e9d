/*
 * Draws a single setting as a text field, switch, drop-down or expander, chosen by its type, and
 * reports changes through one `onValueChange`. The value is controlled by the owner; nothing is
 * stored or corrected here. `SwitchRow` is both the row of a boolean and the header of an
 * expander, which is why its properties speak of being open. The core functions work out the shown
 * value and the validity of a number.
 */
import { Children } from 'react';
import { View, type GestureResponderEvent, type ViewProps } from 'react-native';
import { PavExpander, PavInput, PavPickerList, PavSwitch, PavTextSubheader } from '@/pav/components';
import { layoutVariables } from '@/pav/components/themes';
import type { Setting, SettingValue } from '../../settingsRecord';
import type { Style, Styles } from '../looks';

/** Its children are a drop-down's choices, or the rows inside an expander. */
interface Props extends ViewProps, Omit<Setting, 'children'> {
  /** A number is reported as it was typed: as a text, and also when it is none. */
  onValueChange?: (value: SettingValue) => void;
}

/** One setting, with the control that its type asks for. */
export function VisualizationSettingsItem({
  type = 'text',
  value = '',
  labelText,
  isDisabled,
  onValueChange,
  children,
  style,
  ...extraProps
}: Props) {
  const context = { props: { type, value } };
  // Used by the fields and the switch. The drop-down gets the raw `value` instead, so a number or
  // boolean is not turned into text before it meets the choices.
  const shown = visualizationSettingsItemCore.getValue(context);
  const styles = getVisualizationSettingsItemStyles(style);
  // The conditions exclude one another, so at most one control is drawn. `Children.toArray` drops
  // false and null, so a caller that passes `false` for no choices gets a disabled drop-down.
  return (
    <View {...extraProps} style={styles.base}>
      {(type === 'text' || type === 'number') && (
        <PavInput
          label={labelText}
          value={String(shown)}
          isInvalid={visualizationSettingsItemCore.getIsInvalid(context)}
          isDisabled={isDisabled}
          onValueChange={onValueChange}
          style={styles.inputContainer}
        />
      )}
      {type === 'boolean' && (
        <SwitchRow text={labelText} isOpen={Boolean(shown)} isDisabled={isDisabled} onIsOpenChange={onValueChange} />
      )}
      {type === 'dropdown' && (
        <View style={styles.booleanContainer}>
          <PavTextSubheader style={styles.label}>{labelText}</PavTextSubheader>
          <View style={styles.picker}>
            <PavPickerList
              title={labelText}
              value={value}
              isDisabled={isDisabled || Children.toArray(children).length === 0}
              onValueChange={(chosen) => onValueChange?.(chosen as SettingValue)}
            >
              {children}
            </PavPickerList>
          </View>
        </View>
      )}
      {type === 'expander' && (
        <PavExpander
          headerComponent={SwitchRow}
          headerText={labelText}
          isOpen={Boolean(value)}
          isDisabled={isDisabled}
          onIsOpenChange={onValueChange}
          style={styles.expander}
        >
          {children}
        </PavExpander>
      )}
    </View>
  );
}

/**
 * `isOpen` is the state of the switch. The handler also receives the press event as a second
 * argument, which a handler of one parameter can ignore.
 */
export interface SwitchRowProps {
  text?: string;
  isOpen?: boolean;
  isDisabled?: boolean;
  onIsOpenChange?: (isOpen: boolean, event: GestureResponderEvent) => void;
  style?: Style;
}

/** A text and a switch. Its properties are those of an expander's header, which it also serves as. */
export function SwitchRow({ text, isOpen, isDisabled, onIsOpenChange, style }: SwitchRowProps) {
  // Called without a style, since `base` is not used here; the row's own `style` is laid over
  // `booleanContainer` instead.
  const styles = getVisualizationSettingsItemStyles();
  return (
    <View style={[styles.booleanContainer, style]}>
      <PavTextSubheader style={styles.label}>{text}</PavTextSubheader>
      <PavSwitch aria-label={text} isOn={isOpen} isDisabled={isDisabled} onIsOnChange={onIsOpenChange} />
    </View>
  );
}

interface Context {
  props: Pick<Setting, 'type' | 'value'>;
}

export const visualizationSettingsItemCore = {
  // Marks the field but does not hold the report back. 'abc', '12px' and 'Infinity' are invalid,
  // while '1e3' is valid and so is an empty text, because Number('') is 0.
  getIsInvalid: ({ props: { type, value = '' } }: Context) => type === 'number' && !Number.isFinite(Number(value)),
  // A boolean goes by truthiness, so any non-empty text counts as on, even 'false'. For the other
  // types 5 becomes '5'.
  getValue: ({ props: { type, value = '' } }: Context) => (type === 'boolean' ? Boolean(value) : String(value)),
};

/**
 * `label` takes the width left over, which pushes the switch or the picker to the end of the row.
 */
const getVisualizationSettingsItemStyles = (style?: Style) =>
  ({
    base: [{ flexDirection: 'row', alignItems: 'center', width: '100%' }, style],
    inputContainer: { width: '100%', marginBottom: 12 },
    booleanContainer: {
      flexDirection: 'row',
      alignItems: 'center',
      width: '100%',
      height: layoutVariables.heightEntity,
    },
    label: { flex: 1 },
    picker: { width: 240 },
    expander: { width: '100%' },
  }) satisfies Styles;
