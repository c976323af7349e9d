/*
 * Logs in against the in-process server, then logs out with a canned answer, and checks what
 * logout hands to openInCustomTab.
 */
import { chooseTenant, submitLogin } from '@test/app/loginSteps';
import { resetDevice } from '@test/app/storesOnDevice';
import { serveInProcess } from '@test/server/serveInProcess';
import { oAuthService } from '@/core/services/oAuthService';
import { serviceFactory } from '@/core/services/serviceFactory';
import { rootStore } from '@/core/stores/rootStore';
import { logout } from './session';

test.each([
  { answer: { postLogoutURL: 'https://id.example/bye' }, opened: [['https://id.example/bye']] },
  { answer: {}, opened: [] },
  { answer: { postLogoutURL: 'https://id.example/bye' }, isLate: true, opened: [] },
])('a logout answered with $answer, late for the next user: $isLate, opens $opened', async (example) => {
  const { answer, isLate, opened } = example;
  const openInCustomTab = jest.fn();
  serviceFactory.setOAuthService({ ...oAuthService, openInCustomTab });
  serveInProcess();
  await resetDevice();
  await chooseTenant(rootStore, 'acme');
  await submitLogin(rootStore);
  // Replaced after the login steps, so that only what follows them gets this answer.
  global.fetch = async () => new Response(JSON.stringify(answer));

  const { sessionStore } = rootStore;
  const { session } = sessionStore;
  const loggingOut = logout();
  // Puts a session back before the logout is awaited: logout then finds one and opens nothing,
  // despite the URL.
  if (isLate) sessionStore.setSession(session);
  await loggingOut;

  // One inner array per call, so an empty list means that nothing was opened.
  expect(openInCustomTab.mock.calls).toEqual(opened);
});
