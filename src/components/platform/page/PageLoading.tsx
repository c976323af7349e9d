/*
 * Fills a page with a centred activity indicator in the theme's size and colour. `frameColor`
 * reaches just the safe area and the padding around the content, because the inner container of
 * `PageContainer` keeps the theme's page background.
 */
import { observer } from 'mobx-react-lite';
import { ActivityIndicator } from 'react-native';
import { serviceFactory } from '@/core/services/serviceFactory';
import { rootStore } from '@/core/stores/rootStore';
import { PageContainer } from './PageContainer';

export const PageLoading = observer(function PageLoading({ frameColor }: { frameColor?: string }) {
  const theme = rootStore.themeStore.getSanitizedTheme();
  return (
    <PageContainer
      contextStyles={{
        safeAreaView: { backgroundColor: frameColor ?? theme.pageBackgroundColor },
        pageContainer: { justifyContent: 'center' },
      }}
    >
      <ActivityIndicator
        aria-label={serviceFactory.lang.loadingStatus.loading}
        size={theme.pageLoadingIndicatorSize}
        color={theme.pageLoadingIndicatorColor}
      />
    </PageContainer>
  );
});
