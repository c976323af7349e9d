/*
 * Keeps the window's scale and font scale, and redraws within `act`.
 */
import { act } from '@testing-library/react-native';
import { Dimensions } from 'react-native';

export const setWindow = (width: number, height: number) =>
  act(() => Dimensions.set({ window: { ...Dimensions.get('window'), width, height } }));
