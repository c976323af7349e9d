import { startOfMinute } from 'date-fns/startOfMinute';
import { BaseComponentBuilder } from '@/builders/contract';
import { ThemedDateTimePicker } from '@/components/platform/themed/ThemedDateTimePicker';
import { pickedTextOf } from '@/core/uiHelper/formatting';
import { propertyFormatter } from '@/sdk';
import { pickerFieldStyles } from './pickerFieldStyles';

/** The picker of a date, a time, or both. The dialog keeps of the picked date what the definition asks for. */
export class DateTimeBuilder extends BaseComponentBuilder {
  override build() {
    const { selectedDate } = this;
    const change = this.getChangeHandler();
    return this.draw(ThemedDateTimePicker, {
      'aria-label': this.data.label,
      mode: this.mode,
      subject: this.subject,
      selectedDate,
      toText: pickedTextOf(this.data.propDef),
      visible: this.data.isFocused,
      // The picker of an empty field begins now. An iPhone's keeps the seconds, which nobody sees, with any time.
      onConfirm: change && ((date) => change(selectedDate ? date : startOfMinute(date))),
      contextStyles: pickerFieldStyles(this.splitStyle(), this.props),
    });
  }

  private get mode() {
    const { propDef } = this.data;
    if (propDef?.isDateTimeType) return 'datetime';
    return propDef?.isTimeType ? 'time' : 'date';
  }

  /** Taken from the value itself: its text would be read with day and month swapped in some languages. */
  private get selectedDate() {
    const { stagedValue, property } = this.data;
    if (stagedValue?.value instanceof Date) return stagedValue.value;
    const date = propertyFormatter.parse(property?.value, { isDateTimeType: true });
    return date instanceof Date ? date : undefined;
  }
}
