import { numberPad } from './numberPad';
import type { Keyboard } from './types';

export const keyboard: Keyboard = { forNumber: numberPad, forCode: 'default', newLineKey: 'default' };
