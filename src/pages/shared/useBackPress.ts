import { useEffect } from 'react';
import { back } from '@/device/back';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';

/** Takes the back button for as long as the component is shown. */
export function useBackPress(onPress: () => void) {
  const press = useLatestCallback(onPress);
  useEffect(
    () =>
      back.listen(() => {
        press();
        return true;
      }),
    [press],
  );
}
