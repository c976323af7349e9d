import type { ComponentType } from 'react';
import type { TextStyle, ViewStyle } from 'react-native';

export type DatePickerMode = 'date' | 'time' | 'datetime';

export interface DatePickerProps {
  mode: DatePickerMode;
  /** Where the picker starts. */
  date: Date;
  /** Heeded on Android; elsewhere the device's own setting holds. */
  is24Hour?: boolean;
  texts: Record<'title' | 'confirm' | 'cancel', string>;
  /** Android's dialogs keep the system's looks. */
  styles?: { container?: ViewStyle } & Partial<Record<'title' | 'confirm' | 'cancel', TextStyle>>;
  onChange?: (date: Date) => void;
  onConfirm: (date: Date) => void;
  onCancel: () => void;
  testID?: string;
}

/** A modal picker, open for as long as it is drawn. */
export type DatePickerComponent = ComponentType<DatePickerProps>;
