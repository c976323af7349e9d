import { useEffect, useEffectEvent } from 'react';
import { back } from '@/device/back';

/** Takes the back button for as long as the component is shown. */
export function useBackPress(onPress: () => void) {
  const press = useEffectEvent(onPress);
  useEffect(
    () =>
      back.listen(() => {
        press();
        return true;
      }),
    [],
  );
}
