// The icon library loads its font through this module, and only if somebody has imported it.
import 'expo-font';
import { MaterialDesignIcons } from '@react-native-vector-icons/material-design-icons';
import type { TextProps } from 'react-native';
import { resolveIconName } from './resolveIconName';

interface Props extends TextProps {
  name: string;
  size?: number;
}

/** One sign of the icon font. Without a label it is decoration, which screen readers skip. */
export function Glyph({ name, size = 25, ...textProps }: Props) {
  return (
    <MaterialDesignIcons
      aria-hidden={textProps['aria-label'] ? undefined : true}
      {...textProps}
      name={resolveIconName(name)}
      size={size}
    />
  );
}
