/*
 * A plain line of text that acts as a button, with a grey background while it is held down.
 */
import { Pressable, StyleSheet } from 'react-native';
import { PavTextBodyOne } from '@/pav/components';
import { neutralScale, primaryScale } from '@/pav/components/scales';
import { layoutVariables } from '@/pav/components/themes';

/** The action beneath the name of a user or a connection. */
export function TextAction({ text, onPress }: { text: string; onPress: () => void }) {
  // Pressable calls the style function with its pressed state, so no state is needed here.
  return (
    <Pressable role="button" onPress={onPress} style={({ pressed }) => [styles.base, pressed && styles.pressed]}>
      <PavTextBodyOne style={styles.text}>{text}</PavTextBodyOne>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  base: { height: 36, justifyContent: 'center', paddingHorizontal: layoutVariables.marginM },
  pressed: { backgroundColor: neutralScale[2] },
  text: { color: primaryScale[5] },
});
