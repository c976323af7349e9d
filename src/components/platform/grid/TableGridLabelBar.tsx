/*
 * Draws the bar with the table's label between two signs that are hidden from screen readers.
 */
import { Text, View } from 'react-native';
import { zuTableGridStructure } from './tableLooks';

/**
 * The space stands in only for a label left undefined.
 */
export function TableGridLabelBar({ label = ' ' }: { label?: string }) {
  const { zuTableGridLabel, zuTableGridLabelText } = zuTableGridStructure();
  return (
    <View style={zuTableGridLabel}>
      <Text aria-hidden>←</Text>
      <Text style={zuTableGridLabelText}>{label}</Text>
      <Text aria-hidden>☰</Text>
    </View>
  );
}
