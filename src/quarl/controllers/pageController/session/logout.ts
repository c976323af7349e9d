/*
 * Ends the session through the session store, then opens the answer's postLogoutURL, if any.
 */
import { serviceFactory } from '@/core/services/serviceFactory';
import { rootStore } from '@/core/stores/rootStore';

export async function logout() {
  const answer = await rootStore.sessionStore.logout();
  if (answer?.postLogoutURL) serviceFactory.oAuth.openInCustomTab(answer.postLogoutURL);
}
