import { hasMembers, Log, messageOf } from '@/sdk';

/** The catch-all for work that nobody waits for: a failure is logged and goes no further. */
export async function defaultPromiseHandler<Result>(work: Result | PromiseLike<Result>): Promise<Result | undefined> {
  try {
    return await work;
  } catch (error) {
    if (!error) return undefined;
    Log.error('defaultPromiseHandler::Caught unhandled error:');
    Log.error(messageOf(error));
    Log.error(hasMembers(error) ? error.stack : undefined);
    return undefined;
  }
}
