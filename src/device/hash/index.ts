import type { Hash } from './types';

/** Native code, because a phone's JavaScript engine would need most of a minute. Few logins need it, so it loads late. */
export const hash: Hash = {
  async pbkdf2(password, salt, rounds) {
    const { pbkdf2 } = await import('react-native-quick-crypto');
    return new Promise((resolve, reject) => {
      pbkdf2(password, salt, rounds, 32, 'sha256', (error, key) =>
        key ? resolve(new Uint8Array(key)) : reject(error),
      );
    });
  },
};
