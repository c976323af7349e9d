import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useState } from 'react';
import { constants, rootStore, serviceFactory } from '@/core/zucore';
import { MemoryHistory } from './MemoryHistory';
import { Navigator } from './Navigator';
import { pageForRoute } from './pageForRoute';
import type { Target, Targets } from './PageProps';
import { pathTo } from './paths';

const { ABOUT, WORKBENCH } = constants.routes;

/** The logged-in area. */
export function NavRoute() {
  const [navigator] = useState(() => new Navigator(new MemoryHistory(defaultPath())));
  return <AppLayout navigator={navigator} />;
}

/** The page that the path names. A path that names none leads to the default workbench. */
const AppLayout = observer(function AppLayout({ navigator }: { navigator: Navigator }) {
  const { params } = navigator.match;
  const Page = params.workbenchId ? pageForRoute(params.route) : undefined;

  useLayoutEffect(() => {
    if (!Page) navigator.history.replace(defaultPath());
  }, [Page, navigator]);

  return Page && <Page key={params.dialogId} navigator={navigator} targets={targets()} {...params} />;
});

function defaultPath() {
  const { workbenches, initialAction } = rootStore.sessionStore;
  const workbench = workbenches.find(({ id }) => id === initialAction?.workbenchId) ?? workbenches[0];
  return pathTo(WORKBENCH, workbench?.id ?? '');
}

const targets = (): Targets =>
  new Map<string, Target>([
    ...rootStore.sessionStore.workbenches.map(
      ({ id, name }) => [id, { route: WORKBENCH, params: { workbenchId: id }, title: name }] as const,
    ),
    [ABOUT, { route: ABOUT, title: serviceFactory.lang.mainMenu.about }],
  ]);
