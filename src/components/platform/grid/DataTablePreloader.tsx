/*
 * Fills the table's area with the sign for loading first records, while a refresh runs without a
 * table.
 */
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { FirstRecordsLoading } from '@/components/platform/lists/FirstRecordsLoading';
import { tableLooks } from './tableLooks';

export const DataTablePreloader = observer(function DataTablePreloader() {
  return (
    <View style={tableLooks.get().styles.cover}>
      <FirstRecordsLoading />
    </View>
  );
});
