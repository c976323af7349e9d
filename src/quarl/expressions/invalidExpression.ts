import { isObject } from '@/core/objectHelpers';
import { Log } from '@/sdk';

/** Logs the failure and gives the error to throw. JSONata fails with plain records, not with errors. */
export function invalidExpression(expr: string, failure: unknown) {
  const message = `Invalid quarl expr: '${expr}' :: ${String(isObject(failure) ? failure.message : failure)}`;
  Log.warn(message);
  return new Error(message);
}
