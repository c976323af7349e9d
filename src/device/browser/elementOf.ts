import type { HostInstance, NativeTouchEvent, ScrollView } from 'react-native';

/** In a browser a ref, and the target of a touch, is an element. React Native's types tell what it is on a phone. */
export const elementOf = (view: HostInstance | ScrollView | NativeTouchEvent['target'] | null) =>
  view as unknown as HTMLElement;
