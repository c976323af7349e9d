import type { TextStyle } from 'react-native';
import { type ComponentProps, folvoCellOf } from '@/builders/contract';

const SMALLEST_ICON = 20;

/** An icon takes the looks of its property's text, but stays recognisable beside small print. */
export function iconStyleOf({ lineHeight: _lineHeight, ...text }: TextStyle, props: ComponentProps): TextStyle {
  const size = folvoCellOf(props)?.icon.size ?? { fontSize: Math.max(text.fontSize ?? 0, SMALLEST_ICON) };
  return { ...text, ...size, ...props.contextStyles?.icon };
}
