import { observer } from 'mobx-react-lite';
import { useEffect, useLayoutEffect, useRef } from 'react';
import { type TextInput, View } from 'react-native';
import { rootStore, serviceFactory } from '@/core/zucore';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { LabelledTextField } from '@/pages/shared/LabelledTextField';
import { SwitchField } from '@/pages/shared/SwitchField';

export interface CredentialFieldsProps {
  userName: string;
  password: string;
  holdsSavedPassword?: boolean;
  isLoggingIn?: boolean;
  showPassword?: boolean;
  savePassword?: boolean;
  /** The switch "Save password" is offered. */
  showSavePassword?: boolean;
  onUserNameTextChange: (text: string) => void;
  onPasswordTextChange: (text: string) => void;
  onShowPasswordChange: (isOn: boolean) => void;
  onSavePasswordChange: (isOn: boolean) => void;
  /** The return key was pressed in the last field. */
  onSubmit: () => void;
}

const revealMilliseconds = 1000;

export const CredentialFields = observer(function CredentialFields(props: CredentialFieldsProps) {
  const { holdsSavedPassword, showPassword, isLoggingIn, onShowPasswordChange, onSavePasswordChange } = props;
  const passwordField = useRef<TextInput>(null);
  useMaskingAgain(showPassword, () => onShowPasswordChange(false));

  function changeUserName(text: string) {
    onSavePasswordChange(false);
    props.onUserNameTextChange(text);
  }

  // "Undo" would bring the saved password back into an emptied field, for anybody to show. A new field has no past.
  const isJustEmptied = useRef(false);
  useLayoutEffect(() => {
    if (isJustEmptied.current && !holdsSavedPassword) passwordField.current?.focus();
    isJustEmptied.current = false;
  }, [holdsSavedPassword]);

  function changePassword(text: string) {
    // On a busy phone an undo comes before the new field.
    if (isJustEmptied.current && holdsSavedPassword && text === props.password) return;
    isJustEmptied.current = !text;
    props.onPasswordTextChange(text);
  }

  const { login } = serviceFactory.lang;
  const text = { color: rootStore.themeStore.getSanitizedTheme().loginFormTextColor };
  return (
    <View>
      <LabelledTextField
        placeholder={login.userNameLbl}
        value={props.userName}
        disabled={isLoggingIn}
        autoComplete="username"
        returnKeyType="next"
        contextStyles={{ textField: text }}
        onChangeText={changeUserName}
        onSubmitEditing={() => passwordField.current?.focus()}
      />
      <LabelledTextField
        key={holdsSavedPassword ? 'saved' : 'typed'}
        ref={passwordField}
        placeholder={login.passwordLbl}
        value={props.password}
        disabled={isLoggingIn}
        secureTextEntry={!showPassword}
        autoComplete="current-password"
        contextStyles={{ textField: text }}
        onChangeText={changePassword}
        onSubmitEditing={props.onSubmit}
      />
      {props.showSavePassword && (
        <SwitchField
          labelText={login.savePasswordLbl}
          isChecked={props.savePassword}
          style={text}
          onValueChange={onSavePasswordChange}
        />
      )}
      <SwitchField
        labelText={login.showPasswordLbl}
        isChecked={showPassword}
        style={text}
        onValueChange={onShowPasswordChange}
      />
    </View>
  );
});

function useMaskingAgain(isRevealed: boolean | undefined, onMask: () => void) {
  const mask = useLatestCallback(onMask);
  useEffect(() => {
    if (!isRevealed) return;
    const timer = setTimeout(() => mask(), revealMilliseconds);
    return () => clearTimeout(timer);
  }, [isRevealed, mask]);
}
