import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { PageContainer } from '@/components/platform/page/PageContainer';
import { rootStore } from '@/core/zucore';
import { presses } from '@/device/strayPress/presses';
import { PageHeader } from './PageHeader';
import { useBackPress } from './useBackPress';

interface Props {
  title?: string;
  /** The UI object whose page title is shown when there is no `title`. */
  uiObjectId?: string;
  /** Stands at the right of the header. */
  tools?: ReactNode;
  onBack: () => void;
  /** For the time being the page cannot be left. */
  isHeld?: boolean;
  children?: ReactNode;
}

/** The frame of a page that is left by "back", be it the header's or the device's. */
export const SubPage = observer(function SubPage({ title, uiObjectId, tools, onBack, isHeld, children }: Props) {
  useBackPress(() => isHeld || onBack());
  const pressBack = () => {
    // Whoever presses it twice wants to go back twice.
    presses.interrupt();
    onBack();
  };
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
        uiObjectId={uiObjectId}
        headerRightElement={tools}
        headerLeftProps={{ iconCls: 'chevron-left', disabled: isHeld, onPress: pressBack }}
        contextStyles={{ appBarButtons: { button: { padding: 0 }, icon: { fontSize: 45 } } }}
      />
      {children}
    </PageContainer>
  );
});
