import { useState } from 'react';
import { TextInput } from 'react-native';
import { dateInput } from '@/device/datePicker/dateInput';
import { PickerDialog } from '@/device/datePicker/PickerDialog';
import type { DatePickerComponent } from '@/device/datePicker/types';

/** The real dialog around an input that is labelled with the title and takes "2024-04-03", "14:05" or "2024-04-03T14:05". */
export const DatePicker: DatePickerComponent = ({ mode, date, onChange, onConfirm, ...dialog }) => {
  const [shown, setShown] = useState(date);
  const pick = (text: string) => {
    const picked = dateInput.read(text, mode, date) ?? shown;
    setShown(picked);
    onChange?.(picked);
  };
  return (
    <PickerDialog {...dialog} onConfirm={() => onConfirm(shown)}>
      <TextInput aria-label={dialog.texts.title} value={dateInput.write(shown, mode)} onChangeText={pick} />
    </PickerDialog>
  );
};
