/*
 * Draws a centred text saying that a view is not available, in the theme's colour for the label of
 * empty lists.
 */
import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { serviceFactory } from '@/core/services/serviceFactory';
import { rootStore } from '@/core/stores/rootStore';
import type { PlatformProps } from '@/quarl/platform/PlatformProps';

/** Fills the place of a view that this version cannot draw. */
export const ViewNotice = observer(function ViewNotice({ style }: PlatformProps) {
  const color = rootStore.themeStore.getSanitizedTheme().listEmptyLabelColor;
  // The caller's `style` comes last, so it overrides the growing and centring set before it.
  return (
    <View style={[{ flexGrow: 1, flexShrink: 1, alignItems: 'center', justifyContent: 'center', padding: 24 }, style]}>
      <Text style={{ fontSize: 15, color, textAlign: 'center' }}>{serviceFactory.lang.quarl.viewNotAvailable}</Text>
    </View>
  );
});
