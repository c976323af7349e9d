import { act } from '@testing-library/react-native';

/** Waits for the sample server's answers and for what they set off, with real and with fake timers. */
export async function letAnswersArrive() {
  for (let turn = 0; turn < 3; turn++) await act(() => new Promise<void>((resolve) => nextTurn(resolve)));
}

const nextTurn = setImmediate;
