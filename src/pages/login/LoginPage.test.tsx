import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { AccessibilityInfo, Image, StyleSheet, View } from 'react-native';
import { rootStore, themes } from '@/core/zucore';
import { backHandlers } from '@/device/back/handlers';
import { pictureSize } from '@/device/pictureSize';
import { Brisvane, storage } from '@/sdk';
import { GenericDialogDelegateTools as Tools } from '@/sdk/offline';
import { startApp } from '@test/app/startApp';
import { Session } from '../../../sample-server/Session';
import { LoginPage } from './LoginPage';

jest.mock('@/device/files', () => ({ files: { clearFiles: async () => {} } }));

const { sessionStore, settingsStore } = rootStore;
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const press = (text: string) => fireEvent.press(screen.getByText(text));

function logIn(userId: string) {
  settingsStore.fromSanitizedSettings({ tenantId: 'acme' });
  render(<LoginPage onSettingsPress={jest.fn()} />);
  type('User Id', userId);
  type('Password', 'Secret-1');
  press('Login');
}

async function reachPasswordForm(userId: string) {
  await startApp();
  logIn(userId);
  await screen.findByLabelText('Current password');
}

test.each([
  ['expired', 'mei'],
  ['expiring', 'omar'],
])('an %s password is changed, once the new one is typed twice alike', async (_state, userId) => {
  await reachPasswordForm(userId);
  type('Current password', 'Secret-1');
  type('New password', 'Secret-2');
  type('Repeat new password', 'Secret-3');
  press('Change password');
  await screen.findByText('The new passwords do not match');
  expect(sessionStore.isLoggedIn()).toBe(false);

  type('Repeat new password', 'Secret-2');
  press('Change password');
  await waitFor(() => expect(sessionStore.isLoggedIn()).toBe(true));
});

test.each([
  { userId: 'mei', way: 'Cancel', leave: () => press('Cancel'), isLoggedIn: false },
  { userId: 'omar', way: 'Later', leave: () => press('Later'), isLoggedIn: true },
  { userId: 'mei', way: 'Back', leave: () => act(() => void backHandlers.press()), isLoggedIn: false },
])('"$way" ends the question for a new password', async ({ userId, leave, isLoggedIn }) => {
  await reachPasswordForm(userId);
  leave();
  expect(screen.queryByLabelText('Current password')).toBeNull();
  expect(sessionStore.isLoggedIn()).toBe(isLoggedIn);
});

test('whoever has agreed to log in again, and then has no network, can go on offline', async () => {
  const server = await startApp();
  const state = await Tools.readDialogDelegateStateVisitor('acme', 'ann');
  state.visitAndSetUserId('ann');
  state.visitBriefcase().visitAndSetOnline(false);
  state.visitBriefcase().visitAndSetSessionExpiry(true);
  await Tools.writeDialogDelegateState('acme', state);
  await storage.setJson(Tools.RELOGIN_USER_AFFIRMATION_KEY, true);
  expect(await Brisvane.isAnyUserInBriefcaseMode('acme')).toBe(false);
  server.faults.isOffline = true;
  logIn('ann');
  await screen.findByText('Resume Offline Session');

  // On a dead line, whoever loses patience starts the app again.
  await storage.setJson(Tools.RELOGIN_USER_AFFIRMATION_KEY, true);
  server.faults.isOffline = false;
  const release = server.faults.hold('POST sessions');
  press('Login');
  await waitFor(async () => expect(await Brisvane.isAnyUserInBriefcaseMode('acme')).toBe(true));
  release();
  await waitFor(() => expect(sessionStore.isLoggedIn()).toBe(true));
});

test('a note on the password that is no text keeps nobody out', async () => {
  await startApp();
  const toWire = Session.prototype.toWire;
  const changePasswordMessage = { text: 'Soon' } as unknown as string;
  jest.spyOn(Session.prototype, 'toWire').mockImplementationOnce(function (this: Session) {
    return { ...toWire.call(this), changePasswordMessage };
  });
  logIn('omar');
  fireEvent.press(await screen.findByText('Later'));
  expect(sessionStore.isLoggedIn()).toBe(true);
});

test("neither a refusal without words nor a tenant's narrow logo takes the form away", async () => {
  const server = await startApp();
  jest.spyOn(pictureSize, 'measure').mockImplementation((_address, onSize) => onSize(1, 1000));
  server.faults.refuse('POST sessions', { text: 'Locked' } as unknown as string);
  logIn('ann');
  act(() => rootStore.themeStore.setTheme(new themes.BaseTheme({ appLogo: 'https://a.test/logo.png' })));
  expect(await screen.findByRole('alert')).toHaveTextContent(/correct Tenant ID/);
  expect(AccessibilityInfo.announceForAccessibility).toHaveBeenCalledWith(expect.stringMatching(/correct Tenant ID/));
  const styles = screen.UNSAFE_getAllByType(View).map(({ props }) => StyleSheet.flatten(props.style));
  expect(styles).toContainEqual({ aspectRatio: 0.5 });
});

test("in place of a tenant's logo that the device cannot draw stands the app's own", async () => {
  await startApp();
  jest.spyOn(pictureSize, 'measure').mockImplementation((_address, _onSize, onFailure) => onFailure(new Error('SVG')));
  render(<LoginPage onSettingsPress={jest.fn()} />);
  const pictures = () => screen.UNSAFE_getAllByType(Image).map(({ props }) => props.source);
  const own = pictures();
  act(() => rootStore.themeStore.setTheme(new themes.BaseTheme({ appLogo: 'https://a.test/logo.svg' })));
  expect(pictures()).toEqual(own);
});

test('a user without a workbench is told why the login leads nowhere', async () => {
  const server = await startApp();
  server.acme.workbenches.length = 0;
  logIn('ann');
  expect(await screen.findByText(/no workbench/)).toBeOnTheScreen();
});

test.each([
  { useDevelopmentServer: true, serverURL: 'https://own.test:8443/dialogs', hint: 'You log in at own.test.' },
  // The "a" is a Cyrillic one.
  { useDevelopmentServer: true, serverURL: 'https://\u0430cme.test', hint: 'You log in at %430cme.test.' },
  { useDevelopmentServer: false, serverURL: 'https://own.test', hint: undefined },
  { useDevelopmentServer: true, serverURL: '', hint: undefined },
])('a server that somebody has entered is named: $hint', async ({ hint, ...settings }) => {
  await startApp();
  settingsStore.fromSanitizedSettings({ tenantId: 'acme', ...settings });
  render(<LoginPage onSettingsPress={jest.fn()} />);
  expect(screen.queryByText(/^You log in at/)?.children.join('')).toBe(hint);
});

test('the theme that an entered server sends does not hide its name', async () => {
  await startApp();
  settingsStore.fromSanitizedSettings({ tenantId: 'acme', useDevelopmentServer: true, serverURL: 'https://own.test' });
  render(<LoginPage onSettingsPress={jest.fn()} />);
  const looks = () => StyleSheet.flatten(screen.getByText(/^You log in at/).props.style);
  const before = looks();
  expect(before.backgroundColor).toBeTruthy();
  const hiding = { loginFormTextColor: '#ffffff', fonts: { base: { fontSize: 1 } } };
  await act(async () => rootStore.themeStore.setTheme(new themes.BaseTheme(hiding)));
  expect(looks()).toEqual(before);
});
