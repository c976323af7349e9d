/*
 * Fills a page with a centred activity indicator that takes its size and colour from the theme,
 * and its spoken label from the localized strings.
 */
import { observer } from 'mobx-react-lite';
import { ActivityIndicator } from 'react-native';
import { localizedStrings } from '@/core/lang/localizedStrings';
import { rootStore } from '@/core/stores/rootStore';
import { PageContainer } from './PageContainer';

export const PageLoading = observer(function PageLoading() {
  // Read while drawing, so that `observer` can follow the theme.
  const theme = rootStore.themeStore.getSanitizedTheme();
  return (
    <PageContainer contextStyles={{ pageContainer: { justifyContent: 'center' } }}>
      <ActivityIndicator
        aria-label={localizedStrings.loadingStatus.loading}
        size={theme.pageLoadingIndicatorSize}
        color={theme.pageLoadingIndicatorColor}
      />
    </PageContainer>
  );
});
