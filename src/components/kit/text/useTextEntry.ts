import { useEffect, useRef, useState } from 'react';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';

export interface TextEntry {
  value?: string;
  /** Hears each accepted change: what the user types, and a new `value` that replaces the text. */
  onChangeText?: (text: string) => void;
  isNumeric?: boolean;
  /** The decimal places of a number. Without any, no separator can be typed. */
  scale?: number;
}

/** The text that a field shows, and the function through which it changes. */
export function useTextEntry({ value, onChangeText, isNumeric, scale }: TextEntry) {
  const [text, setText] = useState(value ?? '');
  const lastValue = useRef(value);

  const changeText = (newText: string) => {
    if (isNumeric && !isNumberInProgress(newText, scale)) return;
    setText(newText);
    onChangeText?.(newText);
  };

  const takeOverValue = useLatestCallback(() => {
    // An owner hands "1." back as "1" and "-" as nothing. Taking that over would undo the keystroke.
    if (value === text || (isNumeric && isSameNumber(value ?? '', text))) return;
    if (value == null) setText('');
    else changeText(value);
  });
  useEffect(() => {
    if (value !== lastValue.current) takeOverValue();
    lastValue.current = value;
  }, [value, takeOverValue]);

  return [text, changeText] as const;
}

const wholeNumber = /^[+-]?\d*$/;
const decimalNumber = /^[+-]?\d*([.,]\d*)?$/;

const isNumberInProgress = (text: string, scale?: number) => (scale ? decimalNumber : wholeNumber).test(text);

const readNumber = (text: string) => (/\d/.test(text) ? Number(String(text).replace(',', '.')) : undefined);
const isSameNumber = (one: string, other: string) => readNumber(one) === readNumber(other);
