import type { NativeScrollEvent } from 'react-native';

/** A browser's scroll view reports once more after it has come to rest. If it is gone by then, it reports its top. */
export const isStaleScroll = ({ contentOffset, layoutMeasurement }: Partial<NativeScrollEvent>) =>
  contentOffset?.y === 0 && layoutMeasurement?.height === 0;
