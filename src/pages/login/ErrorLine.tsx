import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { AccessibilityInfo, Text } from 'react-native';
import { rootStore } from '@/core/zucore';

export const ErrorLine = observer(function ErrorLine({ text }: { text?: string }) {
  // Only a browser announces an alert by itself.
  useEffect(() => {
    if (text) AccessibilityInfo.announceForAccessibility(text);
  }, [text]);
  if (!text) return null;
  const { fonts } = rootStore.themeStore.getSanitizedTheme();
  return (
    <Text role="alert" style={[fonts.error, { textAlign: 'center' }]}>
      {text}
    </Text>
  );
});
