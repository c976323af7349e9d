import { Platform, type ViewStyle } from 'react-native';

/** In a browser every view and text is a layer of its own, which each frame of a scroll must go through. */
export const unlayered = (Platform.OS === 'web' ? { position: 'static', zIndex: 'auto' } : {}) as Pick<
  ViewStyle,
  'position'
>;
