/*
 * Wraps the app in a view that is asked before its children whether it takes a touch. For a stray
 * press it answers yes, and so nothing inside receives it.
 */
import { type GestureResponderEvent, View } from 'react-native';
import { systemScreens } from '@/device/systemWindow/systemScreens';
import { presses } from './presses';
import type { StrayPressGuardComponent } from './types';

export const StrayPressGuard: StrayPressGuardComponent = ({ children }) => (
  <View style={{ flex: 1 }} onStartShouldSetResponderCapture={isStray}>
    {children}
  </View>
);

function isStray({ nativeEvent }: GestureResponderEvent) {
  systemScreens.notePress();
  return presses.begin(nativeEvent.pageX, nativeEvent.pageY, 'finger');
}
