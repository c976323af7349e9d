/*
 * Draws the page for the current path of the login's one navigator: AppLayout observes that
 * navigator's history, so a push, a replacement or a step back is enough to change what is shown.
 */
import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useState } from 'react';
import { constants, rootStore, serviceFactory } from '@/core/zucore';
import type { Navigator } from './Navigator';
import { defaultPath, navigatorOfLogin } from './navigatorOfLogin';
import { pageForRoute } from './pageForRoute';
import type { Target, Targets } from './PageProps';
import { useFirstPress } from './useFirstPress';
import { useFocusAfterBack } from './useFocusAfterBack';

const { ABOUT, WORKBENCH } = constants.routes;

/** The logged-in area. */
export function NavRoute() {
  const [navigator] = useState(navigatorOfLogin);
  useFocusAfterBack(navigator);
  return <AppLayout navigator={navigator} />;
}

/** The page that the path names. A path that names none leads to the default workbench. */
const AppLayout = observer(function AppLayout({ navigator }: { navigator: Navigator }) {
  const { params } = navigator.match;
  useFirstPress(navigator);
  const Page = params.workbenchId ? pageForRoute(params.route) : undefined;

  useLayoutEffect(() => {
    // Goes to the history itself, so no navigation listener hears of it, and replaces the entry,
    // so "back" cannot return to the path without a page.
    if (!Page) navigator.history.replace(defaultPath());
  }, [Page, navigator]);

  // Another dialog id mounts the page anew, with fresh state. Workbench paths have no dialog id,
  // so going from one to the next keeps the mounted page.
  return Page && <Page key={params.dialogId} navigator={navigator} targets={targets()} {...params} />;
});

const targets = (): Targets =>
  new Map<string, Target>([
    ...rootStore.sessionStore.workbenches.map(
      ({ id, name }) => [id, { route: WORKBENCH, params: { workbenchId: id }, title: name }] as const,
    ),
    [ABOUT, { route: ABOUT, title: serviceFactory.lang.mainMenu.about }],
  ]);
