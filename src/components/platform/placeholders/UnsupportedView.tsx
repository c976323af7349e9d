/*
 * Shows an icon and two centred lines that name the view and its type, in the theme's fonts and
 * alternate colours. It keeps no state and offers nothing to press.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Glyph } from '@/components/kit/images/Glyph';
import { rootStore } from '@/core/stores/rootStore';
import type { PlatformProps } from '@/quarl/platform/PlatformProps';

/**
 * Extends `PlatformProps` so that it accepts what a platform view is given, but reads only these
 * two.
 */
interface Props extends PlatformProps {
  viewName?: string;
  viewType?: string;
}

/** Stands in the place of a view that this client does not show, so that the rest of its form works. */
export const UnsupportedView = observer(function UnsupportedView({ viewName, viewType }: Props) {
  const { colors, fonts } = rootStore.themeStore.getSanitizedTheme();
  const text = { ...fonts.default, color: colors.alternate1, textAlign: 'center' } as const;
  return (
    <View style={styles.notice}>
      <Glyph name="eye-off-outline" size={32} style={{ color: colors.alternate2 }} />
      <Text style={text}>A {viewName} view is not currently supported.</Text>
      <Text style={[text, { fontSize: fonts.fontSizeSmall }]}>Dialog View Type:{viewType}</Text>
    </View>
  );
});

/**
 * Grows into free room to centre the notice, while `maxWidth` makes long names wrap inside the
 * parent.
 */
const styles = StyleSheet.create({
  notice: { flexGrow: 1, maxWidth: '100%', alignItems: 'center', justifyContent: 'center', gap: 8, padding: 16 },
});
