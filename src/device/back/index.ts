import { BackHandler } from 'react-native';
import type { Back } from './types';

export const back: Back = {
  listen(handler) {
    const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
    return () => subscription.remove();
  },
};
