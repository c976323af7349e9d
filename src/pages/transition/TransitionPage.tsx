/*
 * Shows how far the change to offline or online work has come. The two exported pages differ in
 * `goingOnline` alone, which picks the texts here and the looks further down. The store and the
 * cancel callback arrive in the navigation's params, and the store is read while drawing, so the
 * bar follows it. Going back shows a toast and does nothing else.
 */
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { serviceFactory } from '@/core/zucore';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { toast } from '@/device/toast';
import type { PageProps } from '@/pages/navigation/PageProps';
import { SubPage } from '@/pages/shared/SubPage';
import { TransitionProgressPanel } from './TransitionProgressPanel';

interface Props extends Partial<PageProps> {
  navigation?: {
    params?: {
      /** Observed. */
      dialogStore?: { inTransition: boolean; transitionProgress: number };
      /**
       * Undefined is passed on as it is, and the panel's default then makes it true.
       */
      isCancellable?: boolean;
      onCancel?: () => void;
    };
    setTitle(title: string): void;
  };
}

export const GoOfflinePage = ({ navigation }: Props) => <TransitionPage navigation={navigation} goingOnline={false} />;
export const GoOnlinePage = ({ navigation }: Props) => <TransitionPage navigation={navigation} goingOnline />;

/** It never leaves by itself, and "back" is refused: that is up to whoever owns the store. */
const TransitionPage = observer(function TransitionPage({ navigation, goingOnline }: Props & { goingOnline: boolean }) {
  const { title, upperText, lowerText } = serviceFactory.lang[goingOnline ? 'goOnline' : 'goOffline'].progress;
  const { dialogStore, isCancellable, onCancel } = navigation?.params ?? {};
  const setTitle = useLatestCallback(() => navigation?.setTitle(title));
  // A layout effect runs before the screen is painted, so the page does not appear under the
  // former title.
  useLayoutEffect(() => setTitle(), [setTitle]);

  // Without a store, or once `inTransition` is false, the bar is full, whatever
  // `transitionProgress` says.
  const progress = dialogStore?.inTransition ? dialogStore.transitionProgress : 1;
  return (
    <SubPage onBack={handleGoBack}>
      <TransitionProgressPanel {...{ upperText, lowerText, progress, isCancellable, onCancel, goingOnline }} />
    </SubPage>
  );
});

const handleGoBack = () =>
  toast.show(serviceFactory.lang.generic.backDisabled, { duration: 'short', position: 'bottom' });
