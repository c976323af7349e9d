/*
 * Asks the browser for one position and turns its callbacks into a promise. A denied permission
 * resolves to 'refused'; the other errors reject with a message.
 */
import { toLocation } from './toLocation';
import { positionMessages, type Position } from './types';

export const position: Position = {
  locate: ({ timeoutMillis }) =>
    new Promise((answer, fail) => {
      // Browsers withhold the position from insecure pages, which could otherwise pass for the
      // user's refusal.
      if (!isSecureContext) return fail(new Error(positionMessages.insecure));
      navigator.geolocation.getCurrentPosition(
        (found) => answer(toLocation(found)),
        (error) => {
          if (error.code === error.PERMISSION_DENIED) answer('refused');
          else fail(new Error(positionMessages[error.code === error.TIMEOUT ? 'timedOut' : 'unavailable']));
        },
        { timeout: timeoutMillis, enableHighAccuracy: true },
      );
    }),
};
