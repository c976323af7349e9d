import type { Keyboard } from './types';

export const keyboard: Keyboard = {
  forNumber: (hasFraction) => (hasFraction ? 'decimal-pad' : 'number-pad'),
  forEmail: 'default',
  forCode: 'default',
  newLineKey: 'default',
};
