import { useEffect, type ReactNode } from 'react';
import { SafeAreaView } from 'react-native-safe-area-context';
import { serviceFactory } from '@/core/services/serviceFactory';
import { layoutHold } from '@/device/modalWindow/layoutHold';
import { ModalWindow } from '@/device/modalWindow/ModalWindow';

/** A page over the whole app. Only its own buttons lead out of it: "back" must not throw a drawing away. */
export function FullPage({ children }: { children: ReactNode }) {
  useEffect(() => layoutHold.take(), []);
  return (
    <ModalWindow label={serviceFactory.lang.imageAnnotations.page}>
      <SafeAreaView style={{ flex: 1, backgroundColor: 'white' }}>{children}</SafeAreaView>
    </ModalWindow>
  );
}
