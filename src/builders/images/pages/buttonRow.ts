import type { ViewStyle } from 'react-native';
import { touchTarget } from '@/components/kit/contract';

/** The looks of the buttons under a canvas. */
export const buttonRow = {
  container: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', margin: 5, paddingHorizontal: 5 },
  textButton: { minWidth: 96, minHeight: touchTarget },
} satisfies Record<string, ViewStyle>;
