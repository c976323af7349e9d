import { rootStore } from '@/core/zucore';

/** Tells users apart, also those of other tenants. */
export function loggedInUser() {
  const { sessionStore } = rootStore;
  const { tenantId, userId } = sessionStore.session ?? {};
  return sessionStore.isLoggedIn() ? JSON.stringify([tenantId, userId]) : undefined;
}
