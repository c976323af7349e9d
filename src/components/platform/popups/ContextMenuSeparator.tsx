/*
 * Draws what divides the rows of a menu: a thin line when there is no text, otherwise a one-line
 * heading. An empty text counts as none.
 */
import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { rootStore } from '@/core/stores/rootStore';

interface Props {
  menuText?: string | null;
  /**
   * Matters for a heading alone, which then gets a line as its top border. Without text the line
   * is drawn whatever this says.
   */
  containsLineSeparator?: boolean;
}

export const ContextMenuSeparator = observer(function ContextMenuSeparator({ menuText, containsLineSeparator }: Props) {
  const theme = rootStore.themeStore.getSanitizedTheme();
  if (!menuText) {
    return (
      <View role="separator" style={{ height: 2, marginHorizontal: 15, backgroundColor: theme.actionSeparatorColor }} />
    );
  }
  return (
    <View
      style={[
        { margin: 5, alignItems: 'flex-start', backgroundColor: theme.actionSeparatorTextBackgroundColor },
        containsLineSeparator && {
          borderTopWidth: theme.actionSeparatorTopBorderWidth,
          borderTopColor: theme.actionSeparatorColor,
        },
      ]}
    >
      <Text numberOfLines={1} style={[{ marginHorizontal: 5 }, theme.fonts.menuTextSeparator]}>
        {menuText}
      </Text>
    </View>
  );
});
