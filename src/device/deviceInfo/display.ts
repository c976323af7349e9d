/*
 * Takes the window's size and its changes from React Native's `Dimensions`; the function that
 * `onWindowResize` returns ends the listening.
 */
import { Dimensions } from 'react-native';
import type { DeviceInfo } from './types';

export const display: Pick<DeviceInfo, 'windowSize' | 'onWindowResize'> = {
  windowSize: () => Dimensions.get('window'),
  onWindowResize(listener) {
    const subscription = Dimensions.addEventListener('change', ({ window }) => listener(window));
    return () => subscription.remove();
  },
};
