import '@test/app/startApp';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { LoginForm, type LoginFormProps } from './LoginForm';

function show(props: Partial<LoginFormProps>) {
  const callbacks = {
    onUserNameTextChange: jest.fn(),
    onPasswordTextChange: jest.fn(),
    onShowPasswordChange: jest.fn(),
    onSavePasswordChange: jest.fn(),
    onLoginPress: jest.fn(),
    onOAuthPress: jest.fn(),
  };
  render(<LoginForm userName="" password="" {...callbacks} {...props} />);
  return callbacks;
}

test('beside the identity provider, the fields show only for the offline login', () => {
  const { onLoginPress, onOAuthPress } = show({ showOAuthLogin: true, showBriefcaseLogin: true, canSubmit: true });
  expect(screen.queryByLabelText('User Id')).toBeNull();
  fireEvent.press(screen.getByText('Resume Offline Session'));
  expect(screen.getByLabelText('User Id')).toBeOnTheScreen();
  expect(screen.getByText(/takes your offline password/)).toBeOnTheScreen();
  fireEvent.press(screen.getByText('Log in'));
  fireEvent.press(screen.getByText('Login with Dunmore'));
  expect(onLoginPress.mock.calls).toEqual([[true]]);
  expect(onOAuthPress).toHaveBeenCalledTimes(1);
});

test.each([
  { field: 'Password', props: { canSubmit: true }, logins: [[false]] },
  { field: 'Password', props: { canSubmit: false }, logins: [] },
  { field: 'User Id', props: { canSubmit: true }, logins: [] },
])('the return key in $field with $props', ({ field, props, logins }) => {
  const { onLoginPress } = show(props);
  fireEvent(screen.getByLabelText(field), 'submitEditing');
  expect(onLoginPress.mock.calls).toEqual(logins);
});

test('another user id turns "Save password" off', () => {
  const { onSavePasswordChange } = show({ savePassword: true });
  fireEvent.changeText(screen.getByLabelText('User Id'), 'omar');
  expect(onSavePasswordChange).toHaveBeenCalledWith(false);
});

test('a revealed password is masked again after a second', () => {
  jest.useFakeTimers();
  const { onShowPasswordChange } = show({ showPassword: true });
  expect(screen.getByLabelText('Password')).toHaveProp('secureTextEntry', false);
  act(() => jest.advanceTimersByTime(999));
  expect(onShowPasswordChange).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(1));
  expect(onShowPasswordChange).toHaveBeenCalledWith(false);
  jest.useRealTimers();
});

test('an undo in the emptied field does not bring the saved password back before a busy phone has drawn a new one', () => {
  const { onPasswordTextChange } = show({ password: 'Secret-1', holdsSavedPassword: true });
  const field = screen.getByLabelText('Password');
  act(() => {
    for (const text of ['', 'Secret-1', 'n']) fireEvent.changeText(field, text);
  });
  expect(onPasswordTextChange.mock.calls.flat()).toEqual(['', 'n']);
});
