import type * as wire from '../../src/sdk/wire';
import type { Value } from '../declare';

/** By its code: a value that the client has written is another object. */
export const hasCode = (value: Value | undefined, { code }: wire.CodeRef) =>
  typeof value === 'object' && value !== null && 'code' in value && value.code === code;
