import { useEffect, useRef, useState } from 'react';
import { useNextSubject } from '@/components/kit/contract/useNextSubject';
import { withoutClearGroups, withPlainDigits } from '@/device/basics';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { keyboard } from '@/device/keyboard';
import { unlessLate } from './unlessLate';
import { type Refusal, withoutRefused } from './withoutRefused';

export interface TextEntry {
  value?: string;
  /** Whose text it is, such as a record's id. None is given while that is new. */
  subject?: string;
  /** Hears each accepted change: what the user types, and a new `value` that replaces the text. */
  onChangeText?: (text: string) => void;
  isNumeric?: boolean;
  /** The decimal places of a number. Without any, no separator can be typed. */
  scale?: number;
  /** Each of these characters may part the groups of a number, up to its decimal separator. Without any, none may. */
  groupSeparators?: string;
  /** Of a number, the most digits. */
  maxLength?: number;
}

/** The text that a field shows, the function through which it changes, and what it may become. */
export function useTextEntry(entry: TextEntry) {
  const { value, subject, onChangeText, isNumeric, scale, groupSeparators = '', maxLength = Infinity } = entry;
  const [text, setText] = useState(value ?? '');
  /** A phone's field may still hold it, and reports it with each letter that is typed until it has taken the next one. */
  const [formerText, setFormerText] = useState<string>();
  useNextSubject(subject, () => {
    setText(value ?? '');
    if (keyboard.delay) setFormerText(text);
  });
  useEffect(() => {
    if (formerText === undefined) return undefined;
    const timer = setTimeout(() => setFormerText(undefined), keyboard.delay);
    return () => clearTimeout(timer);
  }, [formerText]);
  const lastValue = useRef(value);

  // An input would cut a longer number to another one.
  const isShortEnough = (number: string) => countDigits(number) <= Math.max(maxLength, countDigits(value));
  const isAllowed = (newText: string) =>
    !isNumeric ||
    (isShortEnough(newText) && isNumberInProgress(newText, scale, groupSeparators)) ||
    // Whoever corrects "1,234.5" deletes a digit first.
    (Boolean(scale) && newText.length < text.length && isGroupedAnyhow(newText));
  const changeText = (newText: string) => {
    if (!isAllowed(newText)) return;
    setText(newText);
    onChangeText?.(newText);
  };

  const takeOverValue = useLatestCallback(() => {
    // An owner hands "1." back as "1" and "-" as nothing. Taking that over would undo the keystroke.
    if (value === text || (isNumeric && readNumber(value ?? '') === readNumber(text, groupSeparators))) return;
    if (value == null) setText('');
    else changeText(value);
  });
  useEffect(() => {
    if (value !== lastValue.current) takeOverValue();
    lastValue.current = value;
  }, [value, takeOverValue]);

  const [latest] = useState<{ refusal?: Refusal }>({});
  const typeText = keyboard.delay ? withoutRefused(text, latest, isAllowed, changeText) : changeText;
  return [text, unlessLate(formerText, text, typeText, setFormerText), isAllowed] as const;
}

const countDigits = (text = '') => text.match(/\p{Nd}/gu)?.length ?? 0;

const wholeNumber = /^[+-]?\d*$/;
const decimalNumber = (groupSeparators: string) => new RegExp(`^[+-]?[\\d${groupSeparators}]*([.,]\\d*)?$`);

function isNumberInProgress(typed: string, scale: number | undefined, groupSeparators: string) {
  const text = withPlainDigits(typed);
  if (!scale) return wholeNumber.test(text);
  return foreignNumber.test(text) || decimalNumber(groupSeparators).test(withoutClearGroups(text));
}

/** One whose groups are those of another country than the app's, as far as it has come. */
const foreignNumber = /^[+-]?[1-9]\d{0,2}([.,])(\d{3}\1)*\d{0,3}$/;

const isGroupedAnyhow = (text: string) => /^[+-]?\d+([.,]\d+){2,}$/.test(withPlainDigits(text));

/** A lone separator with other than three digits behind it is no group's. */
const fraction = /^[+-]?\d*[.,](?!\d{3}$)\d*$/;

/** The sign and the digits that count: as a JavaScript number, one with 17 digits would pass for its neighbour. */
function readNumber(typed: string, groupSeparators = '') {
  const text = withPlainDigits(typed);
  if (!/\d/.test(text)) return undefined;
  const clear = withoutClearGroups(text);
  const isPlain = clear !== text || fraction.test(text);
  const plain = isPlain ? clear : text.replace(new RegExp(`[${groupSeparators}]`, 'g'), '');
  const [whole = '', decimals = ''] = plain.replace(/^[+-]?0*/, '').split(/[.,]/);
  const digits = `${whole}.${decimals.replace(/0+$/, '')}`;
  return plain.startsWith('-') && digits !== '.' ? `-${digits}` : digits;
}
