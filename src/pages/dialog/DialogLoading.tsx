import { observer } from 'mobx-react-lite';
import { PageLoading } from '@/components/platform/page/PageLoading';
import { rootStore } from '@/core/zucore';
import { useBackPress } from '@/pages/shared/useBackPress';

export const DialogLoading = observer(function DialogLoading({ onBack }: { onBack: () => void }) {
  useBackPress(onBack);
  return <PageLoading frameColor={rootStore.themeStore.getSanitizedTheme().navigationBarBackgroundColor} />;
});
