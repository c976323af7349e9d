/*
 * Draws the round select box at the start of a row, with an icon and a spoken label that follow
 * the selection. It keeps no state: a press only calls the owner.
 */
import { View } from 'react-native';
import { IconTouchable } from '@/components/platform/buttons/IconTouchable';
import { tableLooks } from './tableLooks';

interface Props {
  rowIndex: number;
  isSelected: boolean;
  onPress: () => void;
}

/** Shows whether its row is selected. */
export function MultiSelectBox({ rowIndex, isSelected, onPress }: Props) {
  const { styles, selectedColor } = tableLooks.get();
  // Row 0 is gray and row 1 white; the selection color replaces either.
  const stripe = rowIndex % 2 ? '#fff' : '#eaeaea';
  return (
    <View style={[styles.multiSelectBox, { backgroundColor: isSelected ? selectedColor : stripe }]}>
      <IconTouchable
        name={isSelected ? 'checkbox-marked-circle-outline' : 'checkbox-blank-circle-outline'}
        aria-label={isSelected ? 'Deselect' : 'Select'}
        onPress={onPress}
      />
    </View>
  );
}
