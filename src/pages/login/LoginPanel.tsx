import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { rootStore } from '@/core/zucore';
import { AppLogo } from './AppLogo';
import { LoginBanner } from './LoginBanner';

/** The card with the tenant's banner and logo on which a form of the login page stands. */
export const LoginPanel = observer(function LoginPanel({ children }: { children: ReactNode }) {
  const { loginFormPanelColor } = rootStore.themeStore.getSanitizedTheme();
  return (
    <View style={[styles.panel, { backgroundColor: loginFormPanelColor }]}>
      <LoginBanner />
      <View style={styles.content}>
        <AppLogo />
        {children}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  panel: {
    width: '100%',
    maxWidth: 500,
    borderRadius: 12,
    overflow: 'hidden',
    boxShadow: '0 8px 24px rgba(0, 0, 0, 0.2)',
  },
  content: { padding: 24, paddingTop: 12, gap: 12 },
});
