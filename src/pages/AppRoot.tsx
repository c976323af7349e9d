import { StatusBar } from 'expo-status-bar';
import { type ComponentType, useEffect, useState } from 'react';
import { LogBox } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { PageLoading } from '@/components/platform/page/PageLoading';
import { pageController, rootStore } from '@/core/zucore';
import { back } from '@/device/back';
import { spaceBar } from '@/device/spaceBar';
import { StrayPressGuard } from '@/device/strayPress';
import { toast } from '@/device/toast';
import { guardUnsavedWork } from './guardUnsavedWork';
import { Routes } from './navigation/Routes';
import { startPushNotifications } from './pushNotifications';
import { promptLogout } from './shared/promptLogout';
import { trackDeviceProperties } from './trackDeviceProperties';

LogBox.ignoreLogs(['Remote debugger', 'Require cycle', 'VirtualizedLists should never be nested']);

/** A developer's build hands over a test screen as `Content`. */
export function AppRoot({ Content = Routes }: { Content?: ComponentType }) {
  const [isLoading, setIsLoading] = useState(true);

  // Installed before any page shows, so it is asked only when no page takes the press.
  useEffect(() => back.listen(offerLogout), []);
  useEffect(guardUnsavedWork, []);
  useEffect(() => spaceBar.pressControls(), []);
  useEffect(trackDeviceProperties, []);
  useEffect(startPushNotifications, []);
  useEffect(() => {
    void rootStore.appRestoredPromise.then(() => setIsLoading(false));
  }, []);

  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <StatusBar style="light" />
      <StrayPressGuard>{isLoading ? <PageLoading /> : <Content />}</StrayPressGuard>
      <toast.Host />
    </SafeAreaProvider>
  );
}

function offerLogout() {
  if (!rootStore.sessionStore.isLoggedIn()) return false;
  promptLogout(() => void pageController.logout());
  return true;
}
