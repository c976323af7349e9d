import { fromByteArray, toByteArray } from 'base64-js';
import { hash } from '@/device/hash';
import { random } from '@/device/random';

const METHOD = 'pbkdf2-sha256';
const ROUNDS = 600_000;
const SALT_BYTES = 16;
const VERIFIER = /^pbkdf2-sha256\$([1-9]\d{0,7})\$([\w+/]{22}==)\$([\w+/]{43}=)$/;

type Credentials = [tenantId: string, userId: string, password: string];

/** A text by which the offline password can be checked, but not found. It names its own cost, so that can rise. */
export async function createOfflineLoginHash(...credentials: Credentials) {
  const salt = await random.bytes(SALT_BYTES);
  return [METHOD, ROUNDS, fromByteArray(salt), await digestOf(credentials, salt, ROUNDS)].join('$');
}

export async function verifyOfflineLoginHash(verifier: string | null | undefined, ...credentials: Credentials) {
  const [, rounds, salt, digest] = VERIFIER.exec(verifier ?? '') ?? [];
  if (!salt || !isPassword(credentials[2])) return false;
  return (await digestOf(credentials, toByteArray(salt), Number(rounds))) === digest;
}

export const isPassword = (text: unknown): text is string => typeof text === 'string' && text.trim() !== '';

/** A form drops the blanks at the end of what was typed and the login does not, so they count nowhere. */
async function digestOf([tenantId, userId, password]: Credentials, salt: Uint8Array, rounds: number) {
  return fromByteArray(await hash.pbkdf2(`offline-login:${tenantId}/${userId}/${password.trimEnd()}`, salt, rounds));
}
