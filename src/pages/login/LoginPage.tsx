import { observer } from 'mobx-react-lite';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Image, type ScrollView, StyleSheet, Text, View } from 'react-native';
import { focus } from '@/device/focus';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { ScrollArea } from '@/components/platform/box/ScrollArea';
import { PageContainer } from '@/components/platform/page/PageContainer';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { defaultPromiseHandler, images, rootStore, serviceFactory } from '@/core/zucore';
import { PoweredByFooter } from '@/pages/shared/PoweredByFooter';
import { Brisvane, Log, serverHostOf, storage } from '@/sdk';
import { GenericDialogDelegateTools } from '@/sdk/offline';
import { ChangePasswordForm } from './ChangePasswordForm';
import { HintLine } from './HintLine';
import { LoginForm } from './LoginForm';
import { loginFormProps } from './loginFormProps';
import { LoginPanel } from './LoginPanel';
import { loginStatus } from './loginStatus';

/** It never navigates after a login: the routes follow the session. */
export const LoginPage = observer(function LoginPage({ onSettingsPress }: { onSettingsPress: () => void }) {
  const { sessionStore, settingsStore, themeStore } = rootStore;
  const [showBriefcaseLogin, setShowBriefcaseLogin] = useState(false);

  const prepare = useLatestCallback(() => {
    const { tenantId } = settingsStore;
    if (!tenantId) return onSettingsPress();
    void defaultPromiseHandler(Brisvane.isAnyUserInBriefcaseMode(tenantId).then(setShowBriefcaseLogin));
  });
  useLayoutEffect(() => prepare(), [prepare]);

  // The button that was pressed loses the focus while it is busy.
  const { isLoggingIn, errorText } = loginStatus();
  useLayoutEffect(() => (isLoggingIn ? focus.remember() : undefined), [isLoggingIn]);

  // On a turned phone it stands below the edge, where whoever has pressed the return key misses it.
  const scroller = useRef<ScrollView>(null);
  useEffect(() => {
    if (errorText && !isLoggingIn) scroller.current?.scrollToEnd({ animated: false });
  }, [errorText, isLoggingIn]);

  // Whoever has agreed to log in again, and then has no network, can go on offline. On a dead line they may not wait for
  // the failure, and start the app again.
  useLayoutEffect(() => {
    if (!isLoggingIn) return undefined;
    const offered = storage.setJson(GenericDialogDelegateTools.RELOGIN_USER_AFFIRMATION_KEY, false).catch(Log.error);
    return () => void offered.then(prepare);
  }, [isLoggingIn, prepare]);

  const serverHint = enteredServerHint();
  const theme = themeStore.getSanitizedTheme();
  const background = { backgroundColor: theme.loginBackgroundColor };
  return (
    <PageContainer contextStyles={{ safeAreaView: background, pageContainer: background }}>
      <View style={styles.fill}>
        {!!theme.loginBackgroundImage && (
          <Image source={{ uri: theme.loginBackgroundImage }} style={StyleSheet.absoluteFill} aria-hidden />
        )}
        <View style={styles.topRow}>
          <Image source={images.mokt_bug_white} resizeMode="contain" style={styles.makerLogo} aria-hidden />
          <ThemedButton
            iconCls="settings"
            onPress={onSettingsPress}
            contextStyles={{
              button: { backgroundColor: theme.loginSettingsIconButtonBackgroundColor, borderWidth: 0 },
              icon: { color: theme.loginSettingsIconColor, fontSize: 30 },
            }}
          />
        </View>
        <View style={styles.fill}>
          <ScrollArea ref={scroller} extraScrollHeight={15} contentContainerStyle={styles.scrollContent}>
            <LoginPanel>
              {!!serverHint && <Text style={styles.serverHint}>{serverHint}</Text>}
              <HintLine text={sessionStore.hasSentWork ? serviceFactory.lang.login.workSentHint : undefined} />
              {sessionStore.passwordExpired || sessionStore.passwordExpiryInXDays ? (
                <ChangePasswordForm />
              ) : (
                <LoginForm {...loginFormProps()} showBriefcaseLogin={showBriefcaseLogin} />
              )}
            </LoginPanel>
          </ScrollArea>
        </View>
      </View>
      <PoweredByFooter showVersion />
    </PageContainer>
  );
});

/** Every password goes to a server that somebody has entered on this device, so its name must not be hidden. */
function enteredServerHint() {
  const { useDevelopmentServer, serverURL } = rootStore.settingsStore.getSanitizedSettings();
  if (!useDevelopmentServer || !serverURL) return undefined;
  const { lang } = serviceFactory;
  return lang.formatString(lang.login.enteredServerHint, withPlainSigns(serverHostOf(serverURL) ?? serverURL));
}

/** Signs of other scripts can look like those of a server that the user knows. */
const withPlainSigns = (host: string) => host.replace(/[^!-~]/g, (sign) => `%${sign.charCodeAt(0).toString(16)}`);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  topRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: 12 },
  makerLogo: { width: 50, height: 53 },
  // That server also sends the tenant's theme, which could make the text as small or as pale as it likes.
  serverHint: { padding: 4, backgroundColor: '#fff', color: '#000', fontSize: 16, textAlign: 'center' },
  scrollContent: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 20, paddingTop: 0 },
});
