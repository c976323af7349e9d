/*
 * Draws a labelled date or time as a button that opens the device's date picker. DateTimeSelector
 * is controlled from outside: it reports presses, changes, confirmation and cancelling through
 * callbacks and shows the picker only while isMenuVisible is set. DateField adds the open state on
 * top, starts the picker on the selected date and passes on only a confirmed, valid date. The
 * styles are worked out at each render from the theme, the style prop and the context styles.
 */
import { format } from 'date-fns/format';
import { isValid } from 'date-fns/isValid';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Pressable, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { touchTarget } from '@/components/kit/contract';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { rootStore } from '@/core/zucore';
import { DatePicker } from '@/device/datePicker';
import type { DatePickerMode } from '@/device/datePicker/types';

type Styles = Record<'container' | 'labelContainer' | 'inputContainer', ViewStyle> &
  Record<'labelText' | 'inputText' | 'inputIcon', TextStyle>;

interface Props {
  contextStyles?: Partial<Styles>;
  /** For the container and the value alike. */
  style?: ViewStyle & TextStyle;
  labelText?: string;
  mode?: DatePickerMode;
  /** The pattern of the value in the mode "datetime". */
  displayFormat?: string;
  /**
   * May be missing or invalid, in which case the value is shown as an empty text.
   */
  selectedDate?: Date;
  /** Where the picker starts. */
  pickerDate?: Date;
  is24Hour?: boolean;
  /**
   * The picker is mounted only while this is true, so the owner has to set it back to false on
   * confirming and on cancelling.
   */
  isMenuVisible?: boolean;
  onPressPicker?: () => void;
  onConfirm?: (date: Date) => void;
  onChange?: (date: Date) => void;
  onCancel?: () => void;
}

/**
 * Indexed by the mode, as is the pattern table in the component, so both need an entry for each
 * mode.
 */
const titles = { date: 'Pick a date', time: 'Pick a time', datetime: 'Pick a date and time' };

/** A labelled date or time. Its owner decides when the picker is open. */
const DateTimeSelector = observer(function DateTimeSelector(props: Props) {
  const { labelText, mode = 'date', displayFormat = 'M/d/yy, h:mm a', selectedDate } = props;
  // Reads the theme during the observer's render, so observable values read there are tracked and
  // redraw the control when they change.
  const styles = getDateTimeSelectorStyles(props.style, props.contextStyles);
  // With the default format, half past four in the afternoon of 24 January 2019 reads "1/24/19" as
  // a date, "4:30 PM" as a time and "1/24/19, 4:30 PM" as both. The validity check before format
  // is needed because format throws on an invalid date.
  const pattern = { date: 'M/d/yy', time: 'h:mm a', datetime: displayFormat }[mode];
  return (
    <View style={styles.container}>
      {labelText ? (
        <View style={styles.labelContainer}>
          <Text style={styles.labelText}>{`${labelText}:`}</Text>
        </View>
      ) : null}
      <Pressable
        role="button"
        onPress={() => props.onPressPicker?.()}
        style={({ pressed }) => [styles.inputContainer, pressed && { opacity: 0.5 }]}
      >
        <Text style={styles.inputText}>
          {selectedDate && isValid(selectedDate) ? format(selectedDate, pattern) : ''}
        </Text>
        <Text aria-hidden style={styles.inputIcon}>
          ✎
        </Text>
      </Pressable>
      {props.isMenuVisible && (
        <DatePicker
          mode={mode}
          date={props.pickerDate ?? new Date()}
          is24Hour={props.is24Hour ?? false}
          texts={{ title: titles[mode], confirm: 'Confirm', cancel: 'Cancel' }}
          onChange={props.onChange}
          onConfirm={(date) => props.onConfirm?.(date)}
          onCancel={() => props.onCancel?.()}
        />
      )}
    </View>
  );
});

type DateFieldProps = Pick<Props, 'labelText' | 'mode' | 'displayFormat'> & {
  /**
   * Required here, so the picker has a date to start on and does not fall back to the current
   * time.
   */
  selectedDate: Date;
  onValueChanged: (date: Date) => void;
};

/** A `DateTimeSelector` that opens its own picker, on the selected date. */
export function DateField({ onValueChanged, ...selector }: DateFieldProps) {
  const [isOpen, setIsOpen] = useState(false);

  function confirm(date: Date) {
    // An invalid date is dropped and the owner keeps its former one, but the picker closes either
    // way.
    if (isValid(date)) onValueChanged(date);
    setIsOpen(false);
  }

  return (
    <DateTimeSelector
      {...selector}
      pickerDate={selector.selectedDate}
      isMenuVisible={isOpen}
      onPressPicker={() => setIsOpen(true)}
      onConfirm={confirm}
      onCancel={() => setIsOpen(false)}
    />
  );
}

function getDateTimeSelectorStyles(style: Props['style'] = {}, contextStyles?: Partial<Styles>) {
  const theme = rootStore.themeStore.getSanitizedTheme();
  return mergeStyles<Styles>(
    {
      container: style,
      labelContainer: { flexDirection: 'row', marginBottom: 13 },
      labelText: { marginBottom: 13 },
      inputContainer: {
        flexDirection: 'row',
        alignItems: 'center',
        minHeight: touchTarget,
        paddingHorizontal: 13,
        borderWidth: theme.dateTimeBorderWidth,
        borderStyle: theme.dateTimeBorderStyle,
        borderColor: theme.dateTimeBorderColor,
        borderRadius: theme.dateTimeBorderRadius,
      },
      inputText: style,
      inputIcon: { marginLeft: 'auto', paddingLeft: 5 },
    },
    contextStyles,
  );
}
