import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { rootStore } from '@/core/zucore';

export const ErrorLine = observer(function ErrorLine({ text }: { text?: string }) {
  if (!text) return null;
  const { fonts } = rootStore.themeStore.getSanitizedTheme();
  return (
    <Text role="alert" style={[fonts.error, { textAlign: 'center' }]}>
      {text}
    </Text>
  );
});
