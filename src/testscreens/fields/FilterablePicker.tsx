/*
 * Wraps the platform picker with an optional label and an optional text field that narrows the
 * options. A pick in the list and a filter that leaves a single option both go through choose,
 * which looks the option up by its numeric value and hands the whole option to the owner. The
 * owner holds the selection, while the component keeps only the narrowed list.
 */
import { Picker, type PickerProps } from '@react-native-picker/picker';
import { memo, type ReactElement, useState } from 'react';
import { StyleSheet, Text, TextInput, View, type ViewStyle } from 'react-native';
import { PLACEHOLDER_COLOR } from '@/components/kit';
import { touchTarget } from '@/components/kit/contract';

export interface PickerOption {
  key: string;
  /**
   * Forms the React key of the drawn item together with the key above; without it, the position in
   * the shown list is used.
   */
  index?: number;
  /** A text, or a text element around one. */
  label: string | ReactElement<{ children: string }>;
  /** A whole number, or a text that reads as one. */
  value: number | string;
}

interface Props extends Omit<PickerProps, 'selectedValue' | 'onValueChange'> {
  contextStyles?: ViewStyle;
  label?: string;
  hasLabel?: boolean;
  isFilterable?: boolean;
  options?: readonly PickerOption[];
  selectedValue?: Partial<PickerOption>;
  /**
   * Gets undefined when no option has the picked value. Values are compared as numbers, so 2 and
   * "2" match.
   */
  pickerChange?: (option: PickerOption | undefined) => void;
}

/**
 * Compared by identity, so an options array built anew at each render of the owner causes a redraw
 * each time. A change of pickerChange or style alone causes none, and the earlier callback stays
 * in use, so the owner should pass a stable function.
 */
const redrawingProps = ['mode', 'options', 'hasLabel', 'label', 'isFilterable', 'selectedValue'] as const;

/** The platform's picker, with a field that narrows its options. A filter that leaves one option chooses it. */
export const FilterablePicker = memo(
  function FilterablePicker(props: Props) {
    const {
      contextStyles,
      label = 'Label',
      hasLabel,
      isFilterable,
      options = [],
      selectedValue,
      pickerChange,
      ...pickerProps
    } = props;
    const [pickerOptions, setPickerOptions] = useState(options);

    // A browser reports every value as a text.
    const choose = (value: unknown) => pickerChange?.(options.find((option) => Number(option.value) === Number(value)));

    function filter(text: string) {
      // Searches the full options, not those already narrowed, so deleting letters brings options
      // back. Case is ignored, and an empty text keeps every option.
      const kept = options.filter((option) => textOf(option).toUpperCase().includes(text.toUpperCase()));
      // With the options "Ann" and "Bob", typing "b" reports Bob at once, without a press in the
      // list.
      if (kept.length === 1) choose(kept[0]!.value);
      setPickerOptions(kept);
    }

    const picker = (
      <Picker
        testID="zuPickerTestId"
        mode="dropdown"
        aria-label={label}
        {...pickerProps}
        style={[styles.picker, props.style]}
        selectedValue={selectedValue?.value}
        onValueChange={choose}
      >
        {pickerOptions.map((option, index) => (
          <Picker.Item
            key={`${option.index ?? index}-${option.key}`}
            label={textOf(option)}
            value={option.value}
            style={props.itemStyle}
          />
        ))}
      </Picker>
    );

    return (
      <View style={[styles.holder, contextStyles]}>
        {hasLabel && <Text style={styles.label}>{label}</Text>}
        {isFilterable ? (
          <View style={styles.box}>
            <TextInput
              placeholder="Filter options..."
              placeholderTextColor={PLACEHOLDER_COLOR}
              underlineColorAndroid="transparent"
              style={styles.filter}
              onChangeText={filter}
            />
            <View style={styles.pickerFrame}>{picker}</View>
          </View>
        ) : (
          picker
        )}
      </View>
    );
  },
  (before, after) => redrawingProps.every((name) => before[name] === after[name]),
);

/**
 * A label element is not drawn here: its text is read from its props, because Picker.Item takes
 * its label as a string.
 */
const textOf = ({ label }: PickerOption) => (typeof label === 'string' ? label : label.props.children);

const styles = StyleSheet.create({
  holder: { marginBottom: 13 },
  label: { marginBottom: 13 },
  box: { borderWidth: 1, borderRadius: 6, overflow: 'hidden' },
  filter: { minHeight: touchTarget, paddingHorizontal: 13 },
  pickerFrame: { borderTopWidth: 1 },
  picker: { minHeight: touchTarget, borderWidth: 0 },
});
