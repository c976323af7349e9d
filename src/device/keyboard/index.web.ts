import type { Keyboard } from './types';

export const keyboard: Keyboard = {
  forNumber: (hasFraction) => (hasFraction ? 'decimal-pad' : 'number-pad'),
  forEmail: 'default',
  forCode: 'default',
  newLineKey: 'default',
  keepingOut: (isAllowed) => (event) => {
    const { key, ctrlKey, altKey, metaKey, target } = event.nativeEvent as unknown as Partial<KeyboardEvent>;
    // A browser that enters a value by itself tells of a key without a name.
    if (key?.length !== 1 || ctrlKey || altKey || metaKey) return;
    const { value, selectionStart, selectionEnd } = target as HTMLInputElement;
    if (!isAllowed(value.slice(0, selectionStart!) + key + value.slice(selectionEnd!))) event.preventDefault();
  },
  selectAll: (field) => (field as unknown as HTMLInputElement | null)?.select(),
  // Otherwise a browser enters the saved login by itself: the password there, and the user's name into the field before.
  secretKind: 'new-password',
};
