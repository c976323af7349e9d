/*
 * Checks which properties reach the native input on Android when a caller sets no limit or masks
 * the text.
 */
import { render, screen } from '@testing-library/react-native';
import { TextField } from './TextField';

test.each([
  [undefined, 2 ** 31 - 1],
  [8, 8],
])('a line with the limit %s is told %s, or Android would cut a long one', (given, told) => {
  // Spread only when given, so the first case leaves the property out.
  render(<TextField aria-label="Remarks" value="Dry" {...(given && { maxLength: given })} />);
  expect(screen.getByLabelText('Remarks')).toHaveProp('maxLength', told);
});

test('Android offers no saved login for a masked field of a record', () => {
  render(<TextField aria-label="Door code" secureTextEntry />);
  expect(screen.getByLabelText('Door code')).toHaveProp('autoComplete', 'off');
});
