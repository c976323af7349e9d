/*
 * Shows the loading text in the theme's list font; `BaseList` puts it in the last row's place by
 * default, and below the rows during a refresh.
 */
import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { rootStore } from '@/core/stores/rootStore';
import { serviceFactory } from '@/core/services/serviceFactory';

export const ListLoading = observer(function ListLoading() {
  const { fonts } = rootStore.themeStore.getSanitizedTheme();
  return (
    <View style={{ flexDirection: 'row', paddingVertical: 10 }}>
      <Text style={[fonts.listLoading, { paddingHorizontal: 13 }]}>{serviceFactory.lang.list.loading}</Text>
    </View>
  );
});
