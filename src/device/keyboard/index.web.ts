import type { Keyboard } from './types';

export const keyboard: Keyboard = {
  forNumber: (hasFraction) => (hasFraction ? 'decimal-pad' : 'number-pad'),
  forEmail: 'default',
  forCode: 'default',
  newLineKey: 'default',
  // Otherwise a browser enters the saved login by itself: the password there, and the user's name into the field before.
  secretKind: 'new-password',
};
