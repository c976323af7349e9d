import { constants, rootStore } from '@/core/zucore';
import type { PageProps } from '@/pages/navigation/PageProps';
import { pathTo } from '@/pages/navigation/paths';
import { LoginPage } from './LoginPage';

export function LoginLayout({ navigator }: Pick<PageProps, 'navigator'>) {
  function openSettings() {
    rootStore.uiStore.clearErrorsForUIObject(constants.ui.APPLICATION_UI_ID);
    navigator.push(pathTo(constants.routes.SETTINGS));
  }

  return <LoginPage onSettingsPress={openSettings} />;
}
