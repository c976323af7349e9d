/*
 * Fills the table's area with the list's empty sign when there are no records to show.
 */
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { ListEmpty } from '@/components/platform/lists/ListEmpty';
import { tableLooks } from './tableLooks';

export const DataTableNoData = observer(function DataTableNoData() {
  return (
    <View style={tableLooks.get().styles.cover}>
      <ListEmpty />
    </View>
  );
});
