import type { KeyboardTypeOptions, ReturnKeyTypeOptions, TextInput, TextInputProps } from 'react-native';

/** Which of the device's keyboards suits what is typed. */
export interface Keyboard {
  forNumber(hasFraction: boolean): KeyboardTypeOptions;
  /** Not a browser's own field for them, which turns "müller.de" into "xn--mller-kva.de". */
  forEmail: KeyboardTypeOptions;
  /** One that leaves quotation marks straight. */
  forCode: KeyboardTypeOptions;
  /** The return key of a text of several lines. */
  newLineKey: ReturnKeyTypeOptions;
  /** The limit of a field that has none. Without one, Android cuts a single line after 5,000 letters. */
  mostLetters?: number;
  /** For how many milliseconds a field may still report letters that were typed onto its former text. */
  delay?: number;
  /**
   * Keeps a letter out that is not allowed. A field that takes it first, and gives it back, has lost what was selected:
   * "7" after it would make 187 of 18. On phones the letter has arrived by the time that its key is told.
   */
  keepingOut?: (isAllowed: (text: string) => boolean) => TextInputProps['onKeyPress'];
  /** What is typed next takes the place of all that the field holds. */
  selectAll: (field: TextInput | null, text: string) => void;
  /** What a masked field is said to hold, unless it is one of the login's. */
  secretKind?: TextInputProps['autoComplete'];
}
