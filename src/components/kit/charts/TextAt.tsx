/*
 * Centres a text on a point without measuring it, by centring it in a box of known size.
 */
import { Text, View, type DimensionValue, type TextStyle } from 'react-native';

interface Props {
  x: DimensionValue;
  y: DimensionValue;
  width?: number;
  height?: number;
  style: TextStyle;
  children: string;
}

/** A text whose middle lies on a point of its parent. */
export function TextAt({ x, y, width = 400, height = 100, style, children }: Props) {
  // Negative margins do the shift because x and y may be percentages, from which no number can be
  // subtracted.
  const place = { left: x, top: y, width, height, marginLeft: -width / 2, marginTop: -height / 2 };
  return (
    <View style={[centred, place]}>
      <Text style={[style, { textAlign: 'center' }]}>{children}</Text>
    </View>
  );
}

const centred = {
  position: 'absolute',
  alignItems: 'center',
  justifyContent: 'center',
  pointerEvents: 'none',
} as const;
