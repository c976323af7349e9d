import { rootStore } from '@/core/zucore';
import { userKeyOf } from '@/core/stores/session/userKeyOf';

export function loggedInUser() {
  const { sessionStore } = rootStore;
  return sessionStore.session && sessionStore.isLoggedIn() ? userKeyOf(sessionStore.session) : undefined;
}
