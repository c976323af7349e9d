import { StatusBar } from 'expo-status-bar';
import { type ComponentType, useEffect, useState } from 'react';
import { LogBox } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { PageLoading } from '@/components/platform/page/PageLoading';
import { pageController, rootStore, serviceFactory } from '@/core/zucore';
import { alert } from '@/device/alert';
import { back } from '@/device/back';
import { leaving } from '@/device/leaving';
import { spaceBar } from '@/device/spaceBar';
import { StrayPressGuard } from '@/device/strayPress';
import { toast } from '@/device/toast';
import { isWorkUnsaved } from './dialog/unsavedEntries';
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
  useEffect(() => leaving.watch(isWorkUnsaved, tellOfLoss), []);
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

function tellOfLoss() {
  const { dialog, generic } = serviceFactory.lang;
  void alert.show(dialog.errors.unsureTitle, dialog.errors.endedAppMsg, [{ text: generic.ok }]);
}
