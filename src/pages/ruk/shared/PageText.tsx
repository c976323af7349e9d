import { observer } from 'mobx-react-lite';
import { Text, type TextProps } from 'react-native';
import { rootStore } from '@/core/stores/rootStore';

/** A text in the tenant's colour, unless its style names another. In a row, a browser too breaks its long words. */
export const PageText = observer(function PageText({ style, ...text }: TextProps) {
  const { color } = rootStore.themeStore.getSanitizedTheme().fonts.default;
  return <Text {...text} style={[{ color, minWidth: 0 }, style]} />;
});
