/*
 * Types one letter into a field that is given no value, so the label has to follow the text that
 * the component keeps for itself.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { FloatingLabelTextField } from './FloatingLabelTextField';

test('the placeholder becomes a label once something is typed, and an error shows beneath', () => {
  const onChangeText = jest.fn();
  // The label is aria-hidden, so without this option the query could miss it even when it is
  // there.
  const label = () => screen.queryByText('Remark', { includeHiddenElements: true });
  render(<FloatingLabelTextField placeholder="Remark" errorMessage="Too short" onChangeText={onChangeText} />);
  expect(label()).toBeNull();
  fireEvent.changeText(screen.getByLabelText('Remark'), 'a');
  expect(label()).not.toBeNull();
  expect(onChangeText).toHaveBeenCalledWith('a');
  expect(screen.getByRole('alert')).toHaveTextContent('Too short');
});
