import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { PageLoading } from '@/components/platform/page/PageLoading';
import { tableLooks } from './tableLooks';

export const DataTablePreloader = observer(function DataTablePreloader() {
  return (
    <View style={tableLooks.get().styles.cover}>
      <PageLoading />
    </View>
  );
});
