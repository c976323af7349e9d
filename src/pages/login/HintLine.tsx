import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { rootStore } from '@/core/zucore';

/** What a user should know before typing a password. */
export const HintLine = observer(function HintLine({ text }: { text?: string }) {
  if (!text) return null;
  const { fonts, loginFormTextColor: color } = rootStore.themeStore.getSanitizedTheme();
  return <Text style={[fonts.default, { color, textAlign: 'center' }]}>{text}</Text>;
});
