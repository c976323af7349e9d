/*
 * Tells whether a text field has the focus by asking React Native for the focused input.
 */
import { TextInput } from 'react-native';
import type { Typing } from './types';

export const typing: Typing = {
  isUnderWay: () => Boolean(TextInput.State.currentlyFocusedInput()),
};
