import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { KeyboardAvoidingView, type ViewStyle } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { rootStore } from '@/core/stores/rootStore';
import { deviceInfo } from '@/device/deviceInfo';

interface Props {
  contextStyles?: { safeAreaView?: ViewStyle; pageContainer?: ViewStyle };
  children?: ReactNode;
}

const paddingBottom = deviceInfo.os === 'android' ? 20 : 0;

/** The frame of every full page: the theme's background, and content that keeps clear of notch, system bars and keyboard. */
export const PageContainer = observer(function PageContainer({ contextStyles, children }: Props) {
  const backgroundColor = rootStore.themeStore.getSanitizedTheme().pageBackgroundColor;
  return (
    <SafeAreaView style={{ flex: 1, backgroundColor, paddingBottom, ...contextStyles?.safeAreaView }}>
      {/* Neither iOS nor an Android app that is drawn edge to edge makes room for the keyboard by itself. */}
      <KeyboardAvoidingView behavior="padding" style={{ flex: 1, backgroundColor, ...contextStyles?.pageContainer }}>
        {children}
      </KeyboardAvoidingView>
    </SafeAreaView>
  );
});
