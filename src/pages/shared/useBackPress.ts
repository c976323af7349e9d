import { useEffect } from 'react';
import { back } from '@/device/back';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';

/** Takes the back button for as long as the component is shown and `isOn`. */
export function useBackPress(onPress: () => void, isOn = true) {
  const handle = useLatestCallback(() => {
    onPress();
    return true;
  });
  useEffect(() => (isOn ? back.listen(handle) : undefined), [handle, isOn]);
}
