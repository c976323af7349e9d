import { View } from 'react-native';
import { Icon } from '@/components/kit';
import { tableLooks } from './tableLooks';

/** Shows whether its row is selected. A tap on it is a tap on the row. */
export function MultiSelectBox({ rowIndex, isSelected }: { rowIndex: number; isSelected: boolean }) {
  const { styles, selectedColor } = tableLooks.get();
  const stripe = rowIndex % 2 ? '#fff' : '#eaeaea';
  return (
    <View style={[styles.multiSelectBox, { backgroundColor: isSelected ? selectedColor : stripe }]}>
      <Icon name={isSelected ? 'checkbox-marked-circle-outline' : 'checkbox-blank-circle-outline'} />
    </View>
  );
}
