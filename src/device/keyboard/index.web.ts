import type { Keyboard } from './types';

export const keyboard: Keyboard = {
  forNumber: (hasFraction) => (hasFraction ? 'decimal-pad' : 'number-pad'),
  forCode: 'default',
  newLineKey: 'default',
};
