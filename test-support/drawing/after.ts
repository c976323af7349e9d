import { act } from '@testing-library/react-native';
import { letAnswersArrive } from '@test/time/letAnswersArrive';

/** Does something to what is drawn, and waits for all that follows from it. */
export async function after(use: () => unknown) {
  act(() => void use());
  await letAnswersArrive();
}
