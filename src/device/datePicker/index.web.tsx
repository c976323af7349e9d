/*
 * Puts the browser's own date or time input into the shared dialog. Each change is read into
 * `shown`, which is undefined while the entry is unfinished; then there is no `confirm` either,
 * and both the button and the Enter key do nothing. The input keeps its own text, so a half-typed
 * entry is not overwritten when the dialog is drawn again.
 */
import { useState } from 'react';
import { dateInput } from './dateInput';
import { PickerDialog } from './PickerDialog';
import type { DatePickerComponent } from './types';

export const DatePicker: DatePickerComponent = ({ mode, date, onChange, onConfirm, ...dialog }) => {
  const [shown, setShown] = useState<Date | undefined>(date);
  const confirm = shown && (() => onConfirm(shown));
  return (
    <PickerDialog {...dialog} onConfirm={confirm}>
      <input
        type={mode === 'datetime' ? 'datetime-local' : mode}
        aria-label={dialog.texts.title}
        // Without a last day, the year takes six digits.
        max={lastDays[mode]}
        defaultValue={dateInput.write(date, mode)}
        style={inputStyle}
        onChange={({ target }) => {
          // Read against `date` rather than `shown`, which may be undefined: a picked day thus
          // keeps the time that `date` came with.
          const picked = dateInput.read(target.value, mode, date);
          setShown(picked);
          // An unfinished entry is not reported, so `onChange` gets whole dates only.
          if (picked) onChange?.(picked);
        }}
        onKeyDown={(event) => {
          if (event.key !== 'Enter') return;
          // The focus goes back to the field, which the same key would open again.
          event.preventDefault();
          confirm?.();
        }}
      />
    </PickerDialog>
  );
};

/**
 * A time has no year to limit.
 */
const lastDays = { date: '9999-12-31', time: undefined, datetime: '9999-12-31T23:59' };

const inputStyle = {
  boxSizing: 'border-box',
  width: '100%',
  minHeight: 52,
  padding: '0 12px',
  border: '1px solid #B4B7BA',
  borderRadius: 8,
  outlineColor: '#0370A3',
  background: 'white',
  color: '#1c242c',
  font: '18px system-ui, sans-serif',
} as const;
