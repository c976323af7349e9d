import { Dimensions, type EmitterSubscription } from 'react-native';
import { deviceInfo } from '@/device/deviceInfo';

export const MAX_WIDTH_MOBILE = 768;

export const pavScreenSize = {
  isWide: () => Dimensions.get('window').width > MAX_WIDTH_MOBILE,
  ...windowListeners((listener: () => void) => () => listener()),
};

export const pavScreenOrientation = {
  isLandscape,
  ...windowListeners((listener: (isLandscape: boolean) => void) => {
    let wasLandscape = isLandscape();
    return () => {
      if (wasLandscape === isLandscape()) return;
      wasLandscape = !wasLandscape;
      listener(wasLandscape);
    };
  }),
};

function isLandscape() {
  const { width, height } = deviceInfo.windowSize();
  return width > height;
}

/** `handlerFor` gives what a change of the window does for one listener. */
function windowListeners<Listener>(handlerFor: (listener: Listener) => () => void) {
  const subscriptions = new Map<Listener, EmitterSubscription>();
  return {
    addChangedListener(listener: Listener) {
      if (subscriptions.has(listener)) return;
      subscriptions.set(listener, Dimensions.addEventListener('change', handlerFor(listener)));
    },
    removeChangedListener(listener: Listener) {
      subscriptions.get(listener)?.remove();
      subscriptions.delete(listener);
    },
  };
}
