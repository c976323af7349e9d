import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { PageContainer } from '@/components/platform/PageContainer';
import { rootStore } from '@/core/zucore';
import { PageHeader } from './PageHeader';
import { useBackPress } from './useBackPress';

interface Props {
  title?: string;
  onBack: () => void;
  children?: ReactNode;
}

/** The frame of a page that is left by "back", be it the header's or the device's. */
export const SubPage = observer(function SubPage({ title, onBack, children }: Props) {
  useBackPress(onBack);
  const { navigationBarBackgroundColor, pageBackgroundColor } = rootStore.themeStore.getSanitizedTheme();
  return (
    <PageContainer
      contextStyles={{
        safeAreaView: { backgroundColor: navigationBarBackgroundColor },
        pageContainer: { backgroundColor: pageBackgroundColor, flexShrink: 1 },
      }}
    >
      <PageHeader
        title={title}
        headerLeftProps={{ iconCls: 'chevron-left', onPress: onBack }}
        contextStyles={{ appBarButtons: { button: { padding: 0 }, icon: { fontSize: 45 } } }}
      />
      {children}
    </PageContainer>
  );
});
