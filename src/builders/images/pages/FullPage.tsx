import { useEffect, type ReactNode } from 'react';
import { SafeAreaView } from 'react-native-safe-area-context';
import { serviceFactory } from '@/core/services/serviceFactory';
import { ModalWindow } from '@/device/ModalWindow';

/** A page over the whole app. Only its own buttons lead out of it: "back" must not throw a drawing away. */
export function FullPage({ children }: { children: ReactNode }) {
  // People turn the phone to sign. The form beneath would be built anew for that, and take this page with it.
  useEffect(() => serviceFactory.device.holdDeviceSize(), []);
  return (
    <ModalWindow>
      <SafeAreaView style={{ flex: 1, backgroundColor: 'white' }}>{children}</SafeAreaView>
    </ModalWindow>
  );
}
