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
])('a logout answered with $answer opens $opened', async ({ answer, opened }) => {
  const openInCustomTab = jest.fn();
  serviceFactory.setOAuthService({ ...oAuthService, openInCustomTab });
  serveInProcess();
  await resetDevice();
  await chooseTenant(rootStore, 'acme');
  await submitLogin(rootStore);
  global.fetch = async () => new Response(JSON.stringify(answer));

  await logout();

  expect(openInCustomTab.mock.calls).toEqual(opened);
});
