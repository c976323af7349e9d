import { Platform } from 'react-native';
import { numberPad } from './numberPad';
import type { Keyboard } from './types';

const isIos = Platform.OS === 'ios';

export const keyboard: Keyboard = {
  // The pads of iOS have no minus sign.
  forNumber: isIos ? () => 'numbers-and-punctuation' : numberPad,
  forCode: isIos ? 'ascii-capable' : 'default',
  newLineKey: isIos ? 'default' : 'next',
};
