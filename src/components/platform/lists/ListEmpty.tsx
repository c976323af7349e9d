/*
 * Centres a notice for a list without rows. The default from the language texts applies only when
 * `text` is missing; an empty `text` shows a blank line.
 */
import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { rootStore } from '@/core/stores/rootStore';
import { serviceFactory } from '@/core/services/serviceFactory';

export const ListEmpty = observer(function ListEmpty({ text }: { text?: string }) {
  const color = rootStore.themeStore.getSanitizedTheme().listEmptyLabelColor;
  return (
    <View style={{ alignItems: 'center', paddingVertical: 24 }}>
      <Text style={{ fontSize: 18, color, marginHorizontal: 5 }}>{text ?? serviceFactory.lang.list.noRecords}</Text>
    </View>
  );
});
