import { useState } from 'react';
import { SubmitButton } from '@/components/platform/buttons/SubmitButton';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { serviceFactory } from '@/core/zucore';
import { CredentialFields, type CredentialFieldsProps } from './CredentialFields';
import { ErrorLine } from './ErrorLine';
import { HintLine } from './HintLine';

export interface LoginFormProps extends Omit<CredentialFieldsProps, 'onSubmit'> {
  /** The offline login is offered. */
  showBriefcaseLogin?: boolean;
  /** The login goes through the tenant's identity provider. */
  showOAuthLogin?: boolean;
  canSubmit?: boolean;
  errorText?: string;
  onLoginPress: (offlineMode: boolean) => void;
  onOAuthPress: () => void;
}

export function LoginForm(props: LoginFormProps) {
  const { showBriefcaseLogin, showOAuthLogin, canSubmit, errorText, onLoginPress, onOAuthPress, ...fields } = props;
  const { isLoggingIn } = fields;
  const [isOfflineAskedFor, setIsOfflineAskedFor] = useState(false);
  const { login } = serviceFactory.lang;

  function submit() {
    if (canSubmit && !isLoggingIn) onLoginPress(false);
  }

  return (
    <>
      {isOfflineAskedFor && <HintLine text={login.offlinePasswordHint} />}
      {(!showOAuthLogin || isOfflineAskedFor) && <CredentialFields {...fields} onSubmit={submit} />}
      <ErrorLine text={errorText} />
      {isOfflineAskedFor && (
        <SubmitButton
          buttonText={login.cta}
          showIndicator={isLoggingIn}
          disabled={isLoggingIn || !canSubmit}
          onPress={() => onLoginPress(true)}
        />
      )}
      {showBriefcaseLogin && !isOfflineAskedFor && (
        <ThemedButton
          buttonText={login.resumeOfflineBtnText}
          disabled={isLoggingIn}
          onPress={() => setIsOfflineAskedFor(true)}
        />
      )}
      <SubmitButton
        buttonText={showOAuthLogin ? login.oAuthBtnText : login.loginBtnText}
        showIndicator={isLoggingIn}
        disabled={isLoggingIn}
        onPress={() => (showOAuthLogin ? onOAuthPress() : onLoginPress(false))}
      />
    </>
  );
}
