/*
 * Shows a date as text in a field and lets the user change it in a picker. The selected date, the
 * starting date and the open state begin with the owner's props but are also set here, so a
 * confirmed date shows even if the owner passes none back. A tap on the field opens the picker;
 * `confirm` and `cancel` both close it, and `confirm` alone changes the selected date.
 */
import { format } from 'date-fns/format';
import { set as setDate } from 'date-fns/set';
import { use, useEffect } from 'react';
import type { TextStyle, ViewStyle } from 'react-native';
import type { KitProps } from '@/components/kit/contract';
import { partId } from '@/components/kit/contract/partId';
import { useMirroredState } from '@/components/kit/contract/useMirroredState';
import { useNextSubject } from '@/components/kit/contract/useNextSubject';
import { Glyph } from '@/components/kit/images/Glyph';
import { looks } from '@/components/kit/styles/looks';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { DatePicker } from '@/device/datePicker';
import type { DatePickerMode } from '@/device/datePicker/types';
import { layoutHold } from '@/device/modalWindow/layoutHold';
import { StrayRowPress } from '@/device/strayPress/StrayRowPress';
import { PickerField } from './PickerField';

type Styles = Record<'container' | 'disabledContainer' | 'pickerContainer', ViewStyle> &
  Record<'icon' | 'text' | `picker${'Title' | 'Confirm' | 'Cancel'}Text`, TextStyle>;

export interface DateTimePickerProps extends KitProps<Styles> {
  mode?: DatePickerMode;
  /** Whose date it is, such as a record's id. The picker closes when another one comes. */
  subject?: string;
  selectedDate?: Date;
  /** Where a picker starts that `visible` opens. Without it, that is the selected date, or now. */
  pickerDate?: Date;
  visible?: boolean;
  /** The pattern of the text in the mode "datetime". */
  displayFormat?: string;
  /** Writes the text in place of any pattern. */
  toText?: (date: Date) => string;
  icon?: string;
  is24Hour?: boolean;
  /**
   * Handed straight to the picker: what it reports does not change the field, which waits for
   * `onConfirm`.
   */
  onChange?: (date: Date) => void;
  onConfirm?: (date: Date) => void;
  onCancel?: () => void;
  'aria-label'?: string;
}

export function DateTimePicker(props: DateTimePickerProps) {
  const { mode = 'date', displayFormat = 'M/d/yy, h:mm a', icon = 'calendar', disabled, testID } = props;
  const [selected, setSelected] = useMirroredState(props.selectedDate);
  const [start, setStart] = useMirroredState(props.pickerDate);
  const [isOpen, setIsOpen] = useMirroredState(props.visible);
  useNextSubject(props.subject, () => setIsOpen(false));
  const isStray = use(StrayRowPress);
  // `disabled` takes an open picker away without resetting `isOpen`, so the picker returns if the
  // field is enabled again.
  const isPicking = isOpen && !disabled;
  // What `take` gives becomes the cleanup of the effect, so React runs it when the picking ends or
  // the component unmounts.
  useEffect(() => (isPicking ? layoutHold.take() : undefined), [isPicking]);
  const styles = mergeStyles(defaults, props.contextStyles);
  const pattern = { date: 'M/d/yy', time: 'h:mm a', datetime: displayFormat }[mode];
  const { toText = (date: Date) => format(date, pattern) } = props;

  // Clearing `start` makes a picker opened by a tap begin at the selected date, even when the
  // owner has passed a `pickerDate`.
  const show = () => {
    setStart(undefined);
    setIsOpen(true);
  };
  const confirm = (date: Date) => {
    setSelected(date);
    setIsOpen(false);
    props.onConfirm?.(date);
  };
  const cancel = () => {
    setIsOpen(false);
    props.onCancel?.();
  };

  // The title names the field just while there is no valid date; after that the text does, unless
  // the owner gives a label. The picker starts at the first valid date of `start` and `selected`,
  // or else now.
  return (
    <>
      <PickerField
        role="button"
        aria-label={props['aria-label'] ?? (isValid(selected) ? undefined : titles[mode])}
        text={isValid(selected) ? toText(selected) : ''}
        styles={styles}
        disabled={disabled}
        onPress={() => isStray() || show()}
        testID={testID}
      >
        <Glyph name={icon} size={20} style={styles.icon} testID={partId(testID, 'icon')} />
      </PickerField>
      {isPicking && (
        <DatePicker
          mode={mode}
          date={[start, selected].find(isValid) ?? nowFor(mode)}
          is24Hour={props.is24Hour}
          texts={{ title: titles[mode], confirm: 'Confirm', cancel: 'Cancel' }}
          styles={{
            container: styles.pickerContainer,
            title: styles.pickerTitleText,
            confirm: styles.pickerConfirmText,
            cancel: styles.pickerCancelText,
          }}
          onChange={props.onChange}
          onConfirm={confirm}
          onCancel={cancel}
          testID={partId(testID, 'picker')}
        />
      )}
    </>
  );
}

/**
 * `new Date('')` is a `Date` too, but its time is NaN, and `format` throws on it. Both the text
 * and the start of the picker therefore depend on this check.
 */
const isValid = (date?: Date): date is Date => date instanceof Date && !Number.isNaN(date.getTime());

/** A time is picked on a day that has every hour: today may lack one, when the clocks go forward. */
const nowFor = (mode: DatePickerMode) => (mode === 'time' ? setDate(new Date(), winterDay) : new Date());
/**
 * Months count from 0, so this is 10 January. `nowFor` replaces just the day: at 14:05 on 29 March
 * it gives 14:05 on 10 January.
 */
const winterDay = { year: 2026, month: 0, date: 10 };

const titles = { date: 'Pick a date', time: 'Pick a time', datetime: 'Pick a date and time' };
const defaults: Styles = {
  container: looks.field,
  disabledContainer: looks.disabledField,
  icon: {},
  text: looks.fieldText,
  pickerContainer: {},
  pickerTitleText: {},
  pickerConfirmText: {},
  pickerCancelText: {},
};
