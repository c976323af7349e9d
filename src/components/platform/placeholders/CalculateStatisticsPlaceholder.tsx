/*
 * Shows a centred notice where column statistics would stand; it takes no props, and its font and
 * colour come from the theme at each render.
 */
import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { rootStore } from '@/core/stores/rootStore';

export const CalculateStatisticsPlaceholder = observer(function CalculateStatisticsPlaceholder() {
  const { colors, fonts } = rootStore.themeStore.getSanitizedTheme();
  return (
    <View style={{ padding: 16 }}>
      <Text style={[fonts.default, { color: colors.alternate1, textAlign: 'center' }]}>
        A Calculate Column Statistics is not currently supported.
      </Text>
    </View>
  );
});
