import type { TextStyle, ViewStyle } from 'react-native';
import { iconStyleOf } from '@/builders/actionIcons/iconStyleOf';
import { type ComponentProps, folvoCellOf } from '@/builders/contract';

/** The sub-styles of a field that opens a picker, from the split style of its builder. */
export function pickerFieldStyles(split: { container: ViewStyle; text: TextStyle }, props: ComponentProps) {
  const { contextStyles } = props;
  const inCell = folvoCellOf(props)?.picker;
  const container = inCell ? { ...split.container, ...inCell.container } : paddedOutside(split.container);
  return {
    ...contextStyles,
    container: { ...container, ...contextStyles?.container },
    icon: iconStyleOf(split.text, props),
    text: { ...split.text, ...inCell?.text, ...contextStyles?.text },
  };
}

/** A property's padding lies outside the frame of a text field. So it does here, or the two would not line up. */
function paddedOutside(style: ViewStyle): ViewStyle {
  const entries = Object.entries(style).map(([name, value]) => {
    const margin = name.replace(/^padding/, 'margin');
    return [margin in style ? name : margin, value];
  });
  return Object.fromEntries(entries);
}
