import { useEffect } from 'react';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { back } from '@/device/back';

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
