import { observer } from 'mobx-react-lite';
import { rootStore } from '@/core/stores/rootStore';
import { ThemedButton, type ThemedButtonProps } from './ThemedButton';

/** A primary button whose spinner takes the colour of its text: the theme's loading colour hardly shows on it. */
export const SubmitButton = observer(function SubmitButton({ contextStyles, ...props }: ThemedButtonProps) {
  const { color } = rootStore.themeStore.getSanitizedTheme().fonts.buttonPrimary;
  return <ThemedButton {...props} contextStyles={{ activityIndicator: { color }, ...contextStyles }} />;
});
