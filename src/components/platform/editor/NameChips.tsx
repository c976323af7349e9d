/*
 * Draws a label and a sideways scrolling row of chips that act as radio buttons. It keeps no
 * choice itself: a press only reports the id, and the mark moves once the parent passes a new
 * chosenId.
 */
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

interface Props {
  label: string;
  /** One without a name shows its id. */
  entries: { id: string; name?: string }[];
  /**
   * An id that matches no entry, or none at all, leaves all chips unmarked.
   */
  chosenId?: string;
  onChoose: (id: string) => void;
}

/** A line of names to choose from. Without any it takes no room. */
export function NameChips({ label, entries, chosenId, onChoose }: Props) {
  if (entries.length === 0) return null;
  // Ids serve as keys and must differ within a row. With "handled", a chip reacts to the first tap
  // while the keyboard is open; otherwise that tap would only close the keyboard.
  return (
    <View role="radiogroup" aria-label={label} style={styles.line}>
      <Text style={styles.label}>{label}</Text>
      <ScrollView horizontal keyboardShouldPersistTaps="handled" contentContainerStyle={styles.line}>
        {entries.map(({ id, name = id }) => (
          <Pressable
            key={id}
            role="radio"
            aria-checked={id === chosenId}
            onPress={() => onChoose(id)}
            style={[styles.chip, id === chosenId && styles.chosenChip]}
          >
            <Text style={[styles.name, id === chosenId && styles.chosenName]}>{name}</Text>
          </Pressable>
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * The radius is half the least height of 40, which makes the ends of a chip round.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  label: { minWidth: 46, fontSize: 13, color: '#52606D' },
  chip: {
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: '#B4B7BA',
    backgroundColor: '#fff',
  },
  chosenChip: { backgroundColor: '#323F4B', borderColor: '#323F4B' },
  name: { fontSize: 14, color: '#1F2933' },
  chosenName: { color: '#fff' },
});
