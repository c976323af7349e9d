import type { TextStyle, ViewStyle } from 'react-native';
import { iconStyleOf } from '@/builders/actionIcons/iconStyleOf';
import type { ComponentProps } from '@/builders/contract';
import { isInFolvoForm } from '@/builders/contract';

/** The sub-styles of a field that opens a picker, from the split style of its builder. */
export const pickerFieldStyles = (split: { container: ViewStyle; text: TextStyle }, props: ComponentProps) => ({
  ...props.contextStyles,
  container: {
    ...(isInFolvoForm(props) ? { ...split.container, ...fillsCell } : paddedOutside(split.container)),
    ...props.contextStyles?.container,
  },
  icon: iconStyleOf(split.text, props),
  text: { ...split.text, ...(isInFolvoForm(props) && { numberOfLines: 1 }), ...props.contextStyles?.text },
});

/** A property's padding lies outside the frame of a text field. So it does here, or the two would not line up. */
function paddedOutside(style: ViewStyle): ViewStyle {
  const entries = Object.entries(style).map(([name, value]) => {
    const margin = name.replace(/^padding/, 'margin');
    return [margin in style ? name : margin, value];
  });
  return Object.fromEntries(entries);
}

const fillsCell: ViewStyle = {
  borderWidth: 0,
  flexGrow: 1,
  flexShrink: 1,
  alignSelf: 'stretch',
  gap: 0,
  paddingVertical: 0,
  paddingHorizontal: 1,
  minHeight: 0,
};
