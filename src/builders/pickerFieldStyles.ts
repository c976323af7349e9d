import type { TextStyle, ViewStyle } from 'react-native';
import type { ComponentProps } from './contract';
import { iconStyleOf } from './iconStyleOf';
import { isInFolvoForm } from './isInFolvoForm';

/** The sub-styles of a field that opens a picker, from the split style of its builder. */
export const pickerFieldStyles = (split: { container: ViewStyle; text: TextStyle }, props: ComponentProps) => ({
  ...props.contextStyles,
  container: { ...split.container, ...(isInFolvoForm(props) && fillsCell), ...props.contextStyles?.container },
  icon: iconStyleOf(split.text, props),
  text: { ...split.text, ...props.contextStyles?.text },
});

const fillsCell: ViewStyle = { borderWidth: 0, flexGrow: 1, flexShrink: 1, paddingVertical: 0, minHeight: 0 };
