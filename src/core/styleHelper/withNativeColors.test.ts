/*
 * Checks which values are put in lower case, and that the style passed in is left as it was.
 */
import { withNativeColors } from './withNativeColors';

test('colour names are put in lower case, in sub-styles too, and nothing else is', () => {
  const style = { backgroundColor: 'lightGrey', fontFamily: 'Arial', text: { color: 'Red' } };
  expect(withNativeColors(style)).toEqual({
    backgroundColor: 'lightgrey',
    fontFamily: 'Arial',
    text: { color: 'red' },
  });
  // The change went into copies, at the nested level too.
  expect(style.text.color).toBe('Red');
});

test('a sound style stays the same object', () => {
  // The hash sign and the digits keep this value from counting as a colour name.
  const style = { color: '#FFAA00', text: { color: 'red' } };
  expect(withNativeColors(style)).toBe(style);
});
