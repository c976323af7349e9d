import { hasMembers } from './hasMembers';

/** The text of a failure, be it an `Error` or the server's dialog message. */
export function messageOf(failure: unknown): string {
  if (typeof failure === 'string') return failure;
  return hasMembers(failure) && typeof failure.message === 'string' ? failure.message : '';
}
