import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { StyleSheet, Text, type TextInput, View } from 'react-native';
import { SubmitButton } from '@/components/platform/buttons/SubmitButton';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { type ChangePasswordField, constants, loginController, rootStore, serviceFactory } from '@/core/zucore';
import { LabelledTextField } from '@/pages/shared/LabelledTextField';
import { useBackPress } from '@/pages/shared/useBackPress';
import { messageOf } from '@/sdk';
import { clearDownloads } from './clearDownloads';
import { ErrorLine } from './ErrorLine';
import { loginDeviceProps } from './loginDeviceProps';
import { loginStatus } from './loginStatus';

const { CURRENT_PASSWORD, NEW_PASSWORD, CONFIRM_PASSWORD } = constants.session;
const fieldNames = [CURRENT_PASSWORD, NEW_PASSWORD, CONFIRM_PASSWORD] as const;

/** Stands in place of the login form while the password has expired, or soon will. */
export const ChangePasswordForm = observer(function ChangePasswordForm() {
  const { sessionStore, themeStore } = rootStore;
  const { login, errors, generic } = serviceFactory.lang;
  const { isLoggingIn, errorText } = loginStatus();
  const isExpired = sessionStore.passwordExpired;
  const newField = useRef<TextInput>(null);
  const confirmField = useRef<TextInput>(null);

  const canSubmit = !isLoggingIn && fieldNames.every(valueOf);
  const submit = () => canSubmit && changePassword();
  useBackPress(() => !isLoggingIn && dismiss());

  const { fonts, loginFormTextColor: color } = themeStore.getSanitizedTheme();
  const fieldProps = (name: ChangePasswordField) => ({
    value: valueOf(name),
    secureTextEntry: true,
    floatingLabelEnabled: true,
    disabled: isLoggingIn,
    contextStyles: { textField: { color } },
    onChangeText: (text: string) => loginController.handleChangeCredentialTextChanges(sessionStore, text, name),
  });
  return (
    <>
      <View>
        <Text role="heading" style={[fonts.default, styles.title, { color }]}>
          {isExpired ? errors.passwordHasExpired : login.passwordExpiryPromptTitle}
        </Text>
        <Text style={[fonts.default, styles.hint, { color }]}>
          {isExpired ? login.passwordExpiredHelperText : messageOf(sessionStore.session?.changePasswordMessage)}
        </Text>
        <LabelledTextField
          {...fieldProps(CURRENT_PASSWORD)}
          placeholder={login.currentPasswordLbl}
          autoComplete="current-password"
          returnKeyType="next"
          onSubmitEditing={() => newField.current?.focus()}
        />
        <LabelledTextField
          {...fieldProps(NEW_PASSWORD)}
          ref={newField}
          placeholder={login.newPasswordLbl}
          autoComplete="new-password"
          returnKeyType="next"
          onSubmitEditing={() => confirmField.current?.focus()}
        />
        <LabelledTextField
          {...fieldProps(CONFIRM_PASSWORD)}
          ref={confirmField}
          placeholder={login.confirmPasswordLbl}
          autoComplete="new-password"
          onSubmitEditing={submit}
        />
      </View>
      <ErrorLine text={errorText} />
      <SubmitButton
        buttonText={login.changePasswordBtnText}
        showIndicator={isLoggingIn}
        disabled={!canSubmit}
        onPress={submit}
      />
      <ThemedButton
        buttonText={isExpired ? generic.cancel : login.laterBtnText}
        contextStyles={{ buttonType: 'secondary' }}
        disabled={isLoggingIn}
        onPress={dismiss}
      />
    </>
  );
});

const valueOf = (name: ChangePasswordField) => String(rootStore.sessionStore.changeCredentials.get(name) ?? '');

function changePassword() {
  const { sessionStore, settingsStore, uiStore } = rootStore;
  if (valueOf(NEW_PASSWORD) !== valueOf(CONFIRM_PASSWORD)) {
    uiStore.clearErrorsForUIObject(constants.ui.APPLICATION_UI_ID);
    loginController.handleError(new Error(serviceFactory.lang.errors.passwordMisMatch), uiStore);
  } else if (sessionStore.passwordExpired) {
    void loginController.handleChangePasswordAndCreateSessionPress(
      sessionStore,
      settingsStore,
      uiStore,
      loginDeviceProps(),
      clearDownloads,
    );
  } else {
    void loginController.handleChangePasswordPress(sessionStore, uiStore);
  }
}

function dismiss() {
  const { sessionStore, uiStore } = rootStore;
  uiStore.asTransaction(() => {
    uiStore.clearErrorsForUIObject(constants.ui.APPLICATION_UI_ID);
    sessionStore.setPasswordExpired(false);
    sessionStore.setPasswordExpiryInXDays(false);
  });
}

const styles = StyleSheet.create({
  title: { fontSize: 18, fontWeight: 'bold', textAlign: 'center' },
  hint: { marginVertical: 8, textAlign: 'center' },
});
