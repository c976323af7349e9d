import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { constants, rootStore } from '@/core/zucore';
import { logIn, startApp } from '@test/app/startApp';
import { SettingsForm } from './SettingsForm';

const { sessionStore, settingsStore } = rootStore;

test('the saved password does not go to another tenant, even when the save takes two attempts', async () => {
  const server = await startApp();
  sessionStore.setUserCredentials({ savePassword: true });
  await logIn();
  await sessionStore.logout();
  const onCommit = jest.fn();
  render(<SettingsForm onCommit={onCommit} onCancel={jest.fn()} />);

  server.faults.refuse('GET clientType/DESKTOP', 'Down for a moment');
  fireEvent.changeText(screen.getByLabelText('Tenant ID'), 'borealis');
  fireEvent.press(screen.getByText('Save'));
  await screen.findByText(/correct Tenant ID/);
  fireEvent.press(screen.getByText('Save'));
  await waitFor(() => expect(onCommit).toHaveBeenCalled());

  expect(sessionStore.credentials.get('password')).toBeFalsy();
  expect(settingsStore.getValue(constants.storage.USER_CREDS)?.password).toBeFalsy();
});

test('a tenant id is saved whole when the return key comes before its end is drawn', async () => {
  await startApp();
  render(<SettingsForm onCommit={jest.fn()} onCancel={jest.fn()} />);
  const field = screen.getByLabelText('Tenant ID');
  await act(async () => {
    for (const text of ['acm', 'acme']) fireEvent.changeText(field, text);
    fireEvent(field, 'submitEditing');
  });
  expect(settingsStore.tenantId).toBe('acme');
});
