import { act } from '@testing-library/react-native';
import { letAnswersArrive } from './letAnswersArrive';

/** Stops the timers in every test of the file, and gives the way to let time pass. Promises go on as ever. */
export function controlClock() {
  beforeEach(() => jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] }));
  afterEach(() => jest.useRealTimers());
  return async (millis: number) => {
    await act(async () => jest.advanceTimersByTime(millis));
    await letAnswersArrive();
  };
}
