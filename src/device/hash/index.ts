import { pbkdf2 } from 'react-native-quick-crypto';
import type { Hash } from './types';

/** Native code, because a phone's JavaScript engine would need most of a minute. */
export const hash: Hash = {
  pbkdf2: (password, salt, rounds) =>
    new Promise((resolve, reject) => {
      pbkdf2(password, salt, rounds, 32, 'sha256', (error, key) =>
        key ? resolve(new Uint8Array(key)) : reject(error),
      );
    }),
};
