import { observer } from 'mobx-react-lite';
import { rootStore } from '@/core/zucore';
import type { PageProps } from '@/pages/navigation/PageProps';
import { SubPage } from '@/pages/shared/SubPage';
import { useDialogRelease } from './useDialogRelease';

export const DialogPage = observer(function DialogPage({ navigator, dialogId = '' }: PageProps) {
  useDialogRelease(navigator, dialogId);
  const dialogStore = rootStore.sessionStore.getOpenDialogStore(dialogId);
  return <SubPage title={dialogStore?.dialog.description} onBack={() => navigator.goBack({ dialogId })} />;
});
