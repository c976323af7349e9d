import { serviceFactory } from '@/core/services/serviceFactory';

/**
 * Call it before an action is tried again that got no answer, with what the user has seen and what shows now. If the last
 * try has arrived after all, the next would take a second one from the stock.
 */
export function requireSeen(seen: unknown, now: unknown) {
  if (JSON.stringify(seen) === JSON.stringify(now)) return;
  const message = serviceFactory.lang.dialog.errors.unseenOutcomeMsg;
  // The error panel would offer the stack, as for a fault of the program.
  throw Object.assign(new Error(message), { stack: undefined });
}
