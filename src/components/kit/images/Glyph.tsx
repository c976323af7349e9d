// The icon library loads its font through this module, and only if somebody has imported it.
import 'expo-font';
import { MaterialDesignIcons } from '@react-native-vector-icons/material-design-icons';
import type { TextProps } from 'react-native';
import { styleValues } from '@/device/styleValues';
import { resolveIconName } from './resolveIconName';

interface Props extends TextProps {
  name: string;
  size?: number;
}

const USUAL_SIZE = 25;

/** One sign of the icon font. Without a label it is decoration, which screen readers skip. */
export function Glyph({ name, size, ...textProps }: Props) {
  return (
    <MaterialDesignIcons
      aria-hidden={textProps['aria-label'] ? undefined : true}
      {...textProps}
      name={resolveIconName(name)}
      size={styleValues.adaptTextSize(size) ?? USUAL_SIZE}
    />
  );
}
