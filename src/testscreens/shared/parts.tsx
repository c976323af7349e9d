/*
 * Two small building blocks for the test screens: a titled, bordered group, and a pressable whose
 * whole content is one text.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, type TextStyle, View } from 'react-native';
import { common } from './styles';

export function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View role="group" aria-label={title} style={common.section}>
      <Text style={common.label}>{title}</Text>
      {children}
    </View>
  );
}

export function PressableText({
  children,
  style,
  onPress,
}: {
  children: string;
  /**
   * Reaches the text alone; the padding around it is the same for every use.
   */
  style?: TextStyle;
  onPress: () => void;
}) {
  return (
    <Pressable role="button" onPress={onPress} style={pressable}>
      <Text style={style}>{children}</Text>
    </Pressable>
  );
}

const pressable = { padding: 12 };
