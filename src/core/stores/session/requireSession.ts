import { serviceFactory } from '@/core/services/serviceFactory';
import { hasMembers, hasTag, messageOf, type Session, TypeNames } from '@/sdk';

const isSession = hasTag<Session>(TypeNames.SessionTypeName);

/** A login can be answered with something other than a session, and has failed then. */
export function requireSession(answer: unknown): Session {
  if (isSession(answer)) return answer;
  throw new Error((hasMembers(answer) && messageOf(answer)) || serviceFactory.lang.errors.invalidTenantMessage);
}
