/*
 * Presses the one element with this text; none or several throw.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { letAnswersArrive } from '@test/time/letAnswersArrive';

export async function press(text: string) {
  fireEvent.press(screen.getByText(text));
  await letAnswersArrive();
}
