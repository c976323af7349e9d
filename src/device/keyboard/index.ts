import { Platform } from 'react-native';
import type { Keyboard } from './types';

const isIos = Platform.OS === 'ios';

export const keyboard: Keyboard = {
  // The pads of iOS have no minus sign. On Android some keyboards hide it unless the number may be a negative one.
  forNumber: () => (isIos ? 'numbers-and-punctuation' : 'numeric'),
  forEmail: 'email-address',
  forCode: isIos ? 'ascii-capable' : 'default',
  newLineKey: isIos ? 'default' : 'next',
  mostLetters: isIos ? undefined : 2 ** 31 - 1,
  delay: 500,
  selectAll: (field, text) => field?.setSelection(0, text.length),
  // Android would offer the user's saved login, whose name goes into the field before.
  secretKind: isIos ? undefined : 'off',
};
