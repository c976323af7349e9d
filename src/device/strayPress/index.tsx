import { type GestureResponderEvent, View } from 'react-native';
import { presses } from './presses';
import type { StrayPressGuardComponent } from './types';

export const StrayPressGuard: StrayPressGuardComponent = ({ children }) => (
  <View style={{ flex: 1 }} onStartShouldSetResponderCapture={isStray}>
    {children}
  </View>
);

const isStray = ({ nativeEvent }: GestureResponderEvent) =>
  presses.begin(nativeEvent.pageX, nativeEvent.pageY, 'finger');
