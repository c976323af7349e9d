/*
 * Draws a round patch of a colour, with its children centred on it.
 */
import type { ReactNode } from 'react';
import { View, type ViewStyle } from 'react-native';

interface Props {
  color?: string;
  size: number;
  children?: ReactNode;
}

export function Swatch({ color, size, children }: Props) {
  return (
    <View style={[patch, { width: size, height: size, borderRadius: size / 2, backgroundColor: color }]}>
      {children}
    </View>
  );
}

/**
 * The faint border keeps a white patch visible on a white ground.
 */
const patch: ViewStyle = { alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderColor: '#0004' };
