import { observable, runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { createContext, use, useId, useLayoutEffect, useRef, useState } from 'react';
import { Modal, Platform } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { toast } from '@/device/toast';
import { systemScreens } from './systemScreens';
import type { SystemWindowComponent } from './types';

const createQueue = () => observable.array<string>();

/** The windows that were opened from the same page or window, oldest first. */
const Siblings = createContext(createQueue());

/** A phone's window has a view tree of its own: the app's safe area does not reach it, and it covers the app's toasts. */
export const SystemWindow: SystemWindowComponent = observer(function SystemWindow({
  area: _area,
  isCovered: _isCovered,
  children,
  ...props
}) {
  const isFirst = useIsFirstSibling();
  const [ownWindows] = useState(createQueue);
  const wasOpen = useRef(false);
  // iOS refuses a second window from the same place, and React Native never asks again. So it waits for its turn.
  const isOpen = Platform.OS !== 'ios' || (isFirst && (wasOpen.current || !systemScreens.areOpen));
  useLayoutEffect(() => {
    wasOpen.current = isOpen;
  });
  if (!isOpen) return null;
  return (
    <Modal {...props} transparent visible supportedOrientations={['portrait', 'landscape']}>
      <SafeAreaProvider>
        <Siblings value={ownWindows}>{children}</Siblings>
        <toast.Host />
      </SafeAreaProvider>
    </Modal>
  );
});

function useIsFirstSibling() {
  const id = useId();
  const siblings = use(Siblings);
  useLayoutEffect(() => {
    runInAction(() => siblings.push(id));
    return () => void runInAction(() => siblings.remove(id));
  }, [siblings, id]);
  return siblings.length === 0 || siblings[0] === id;
}
