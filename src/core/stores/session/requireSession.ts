import { serviceFactory } from '@/core/services/serviceFactory';
import { type Session, TypeNames } from '@/sdk';

/** A login can be answered with something other than a session, and has failed then. */
export function requireSession(answer: unknown): Session {
  const { type, message } = (answer ?? {}) as { type?: string; message?: string };
  if (type === TypeNames.SessionTypeName) return answer as Session;
  throw new Error(message || serviceFactory.lang.errors.invalidTenantMessage);
}
