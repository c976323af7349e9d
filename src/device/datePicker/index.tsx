import SystemPicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { useEffect, useState } from 'react';
import { Platform } from 'react-native';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { onceInFront } from '@/device/onceInFront';
import { PickerDialog } from './PickerDialog';
import type { DatePickerComponent, DatePickerProps } from './types';

export const DatePicker: DatePickerComponent = Platform.OS === 'android' ? SystemDialogs : Wheels;

/** How long a wheel may go on turning. */
const LONGEST_TURN_MILLIS = 2000;

let areWheelsOpen = false;

const zoneOfSystem = () => Intl.DateTimeFormat().resolvedOptions().timeZone;
const offsets = () => [0, 6].map((month) => new Date(2026, month).getTimezoneOffset()).join();
const atStart = { zone: zoneOfSystem(), offsets: offsets() };

/**
 * A phone's JavaScript engine goes on counting in the time zone in which the app was started. Where the phone has come to
 * another one since, the system's pickers would count in that, and a day be picked that is not the one shown.
 */
const zoneLeft = () => (zoneOfSystem() !== atStart.zone && offsets() === atStart.offsets ? atStart.zone : undefined);

/** At midnight a picker may show the day before: it counts a day of years ago by the offset of then, the engine by today's. */
const NOON = 12;
const atHour = (date: Date, hour: number) => new Date(new Date(date).setHours(hour));

function Wheels({ mode, date, onChange, onConfirm, ...dialog }: DatePickerProps) {
  const [shown, setShown] = useState(date);
  const [timeZoneName] = useState(zoneLeft);
  // A wheel tells its date once it stands still. Until then "Confirm" would take the one before.
  const [isTurning, setIsTurning] = useState(false);
  useEffect(() => {
    if (!isTurning) return undefined;
    const timer = setTimeout(() => setIsTurning(false), LONGEST_TURN_MILLIS);
    return () => clearTimeout(timer);
  }, [isTurning]);
  // Of two fields that are pressed together, the second would ask once the first is answered, and look the same.
  const cancel = useLatestCallback(dialog.onCancel);
  useEffect(() => {
    if (areWheelsOpen) {
      cancel();
      return undefined;
    }
    areWheelsOpen = true;
    return () => void (areWheelsOpen = false);
  }, [cancel]);
  return (
    <PickerDialog {...dialog} onConfirm={isTurning ? undefined : () => onConfirm(shown)}>
      <SystemPicker
        mode={mode}
        value={mode === 'date' ? atHour(shown, NOON) : shown}
        timeZoneName={timeZoneName}
        display="spinner"
        themeVariant="light"
        onTouchEnd={() => setIsTurning(true)}
        onValueChange={(_event, answer) => {
          const picked = mode === 'date' ? atHour(answer, date.getHours()) : answer;
          setIsTurning(false);
          setShown(picked);
          onChange?.(picked);
        }}
      />
    </PickerDialog>
  );
}

/** Android has no dialog for both, so it asks for the date and then for the time. */
function SystemDialogs({ mode, date, is24Hour, texts, onChange, onConfirm, onCancel, testID }: DatePickerProps) {
  const [pickedDay, setPickedDay] = useState<Date>();
  const step = mode === 'time' || pickedDay ? 'time' : 'date';

  const takeAnswer = useLatestCallback((answer: Date) => {
    const picked = step === 'date' ? atHour(answer, date.getHours()) : answer;
    onChange?.(picked);
    if (mode === 'datetime' && step === 'date') setPickedDay(picked);
    else onConfirm(picked);
  });
  const cancel = useLatestCallback(onCancel);
  const ask = useLatestCallback(() =>
    DateTimePickerAndroid.open({
      mode: step,
      value: step === 'date' ? atHour(date, NOON) : (pickedDay ?? date),
      timeZoneName: zoneLeft(),
      is24Hour,
      testID,
      positiveButton: { label: texts.confirm },
      negativeButton: { label: texts.cancel },
      onValueChange: (_event, picked) => takeAnswer(picked),
      onDismiss: () => cancel(),
      onError: () => cancel(),
    }),
  );
  useEffect(() => {
    let isWanted = true;
    // A form can come with its picker while the phone is locked. To open a dialog then ends the app.
    onceInFront(() => isWanted && ask());
    return () => {
      isWanted = false;
      void DateTimePickerAndroid.dismiss(step);
    };
  }, [ask, step]);
  return null;
}
