import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useState } from 'react';
import { constants, rootStore } from '@/core/zucore';
import { LoginLayout } from '@/pages/login/LoginLayout';
import { SettingsPage } from '@/pages/settings/SettingsPage';
import { MemoryHistory } from './MemoryHistory';
import { Navigator } from './Navigator';
import { pathTo } from './paths';

const { LOGIN, SETTINGS } = constants.routes;

/** The login area. Nothing that the last session left in the UI store reaches it. */
export function AuthRoute() {
  const [navigator] = useState(() => new Navigator(new MemoryHistory(pathTo(LOGIN))));
  useLayoutEffect(() => rootStore.uiStore.clearAll(), []);
  return <AuthLayout navigator={navigator} />;
}

const AuthLayout = observer(function AuthLayout({ navigator }: { navigator: Navigator }) {
  const Page = navigator.match.params.route === SETTINGS ? SettingsPage : LoginLayout;
  return <Page navigator={navigator} />;
});
