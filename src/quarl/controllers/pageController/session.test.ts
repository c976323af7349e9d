import { chooseTenant, submitLogin } from '@test/app/loginSteps';
import { resetDevice } from '@test/app/storesOnDevice';
import { push, pushService } from '@test/device/push';
import { serveInProcess } from '@test/server/serveInProcess';
import { oAuthService } from '@/core/services/oAuthService';
import { serviceFactory } from '@/core/services/serviceFactory';
import { rootStore } from '@/core/stores/rootStore';
import { leaveExpiredSession, logout } from './session';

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

test.each([
  { leave: logout, left: 0 },
  { leave: leaveExpiredSession, left: 1 },
])('after $leave.name the phone still lists $left notifications', async ({ leave, left }) => {
  await push.show({ title: 'Pump 7', data: {}, channelId: 'update' });
  await leave();
  expect(pushService.shown).toHaveLength(left);
});
