import { when } from 'mobx';
import { constants, rootStore } from '@/core/zucore';
import { releaseLeftDialogs } from './dialogRelease';
import { MemoryHistory } from './MemoryHistory';
import { Navigator } from './Navigator';
import { pathTo } from './paths';

let navigator: Navigator | undefined;

/** Lives from login to logout. Android may make the app's screen anew in between, and the user is to find the same page. */
export function navigatorOfLogin() {
  if (!navigator) {
    navigator = new Navigator(new MemoryHistory(defaultPath()));
    releaseLeftDialogs(navigator);
    when(
      () => !rootStore.sessionStore.session,
      () => (navigator = undefined),
    );
  }
  return navigator;
}

/** Offline, the work that was downloaded comes first. */
export function defaultPath() {
  const { workbenches, initialAction } = rootStore.sessionStore;
  const workbench =
    workbenches.find(({ id }) => id === initialAction?.workbenchId) ??
    workbenches.find(({ actions }) => actions.some(({ isOffline, offlineMode }) => isOffline && offlineMode)) ??
    workbenches[0];
  return pathTo(constants.routes.WORKBENCH, workbench?.id ?? '');
}
