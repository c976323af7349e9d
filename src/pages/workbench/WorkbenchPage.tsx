/*
 * Composes the home page from a header, the launcher panel and a sliding side menu, and keeps the
 * selected workbench in step with the path. A choice in the menu changes the path; an effect then
 * selects that workbench in the session store and sets the title. Errors kept under the page's UI
 * id replace everything, the launcher panel included, until they are closed. Launches and the bell
 * report through the same pair of handlers from the route hook.
 */
import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useRef } from 'react';
import { Keyboard } from 'react-native';
import { SlideDrawer, type SlideDrawerHandle } from '@/components/kit';
import { PageContainer } from '@/components/platform/page/PageContainer';
import { constants, rootStore, serviceFactory } from '@/core/zucore';
import { focus } from '@/device/focus';
import { Layer, LayerStack } from '@/device/layers/Layer';
import type { PageProps } from '@/pages/navigation/PageProps';
import { pathTo } from '@/pages/navigation/paths';
import { useDialogRouteHandler } from '@/pages/navigation/useDialogRouteHandler';
import { ErrorPanel } from '@/pages/shared/ErrorPanel';
import { MenuButton } from '@/pages/shared/MenuButton';
import { PageHeader } from '@/pages/shared/PageHeader';
import { SideMenu } from '@/pages/shared/sideMenu/SideMenu';
import { useNotificationBell } from '@/pages/shared/useNotificationBell';
import { openBriefcase } from './openBriefcase';
import { WorkbenchLauncherPanel } from './WorkbenchLauncherPanel';

const { WORKBENCH_UI_OBJECT_ID, DIALOG_PAGE_TITLE } = constants.ui;
const { ABOUT, BRIEFCASE_MANAGER, WORKBENCH } = constants.routes;
const SLIDE_DURATION = 200;

/** The home page: the launchers of the workbench that the path names, and a side menu with the others. */
export const WorkbenchPage = observer(function WorkbenchPage({ navigator, targets }: PageProps) {
  const { sessionStore, themeStore, uiStore } = rootStore;
  const { selectedWorkbenchStore: store } = sessionStore;
  const { workbenchId = '' } = navigator.match.params;
  const { handleTransition, handleError } = useDialogRouteHandler({ navigator });
  const drawer = useRef<SlideDrawerHandle>(null);
  // The edges measured so far. A ref rather than state, because a new measurement needs no render
  // of the page.
  const drawerPlace = useRef({});
  const errors = uiStore.getErrorsForUIObject(WORKBENCH_UI_OBJECT_ID);
  const hasErrors = errors.length > 0;

  // The name is read after the selection, so that it can belong to the newly chosen workbench.
  // While there is no workbench, the title is the loading text. A layout effect does this before
  // the screen is painted.
  useLayoutEffect(() => {
    sessionStore.setSelectedWorkbenchById(workbenchId);
    uiStore.setValueForUIObject(
      WORKBENCH_UI_OBJECT_ID,
      DIALOG_PAGE_TITLE,
      store.workbench?.name ?? serviceFactory.lang.loadingStatus.loading,
    );
  }, [workbenchId, sessionStore, store, uiStore]);

  // They take the place of the launchers, and closing them leads back to the one that has failed.
  useLayoutEffect(() => (hasErrors ? focus.remember() : undefined), [hasErrors]);

  // Stands above the early return because it is a hook. With errors on screen it gets false as its
  // second argument.
  const bell = useNotificationBell({ onTransition: handleTransition, onError: handleError }, !hasErrors);

  // Leaving here unmounts the launcher panel. Closing the errors mounts it again, and its effects
  // then look for a start-up action that is still due.
  if (hasErrors) {
    return <ErrorPanel errors={errors} onClose={() => uiStore.clearErrorsForUIObject(WORKBENCH_UI_OBJECT_ID)} />;
  }

  const toggleDrawer = () => {
    if (drawer.current?.isClosing) drawer.current.closeDrawer(true, SLIDE_DURATION);
    else drawer.current?.toggleDrawer(SLIDE_DURATION);
    Keyboard.dismiss();
  };
  // The two edges arrive in separate layout events, so each is merged into what is known. A top of
  // 56 followed by a bottom of 60 gives the drawer both. It receives a copy, which later merges
  // don't alter; an edge measured before the drawer exists waits in the ref for the next call.
  const placeDrawer = (place: { top: number } | { bottom: number }) => {
    Object.assign(drawerPlace.current, place);
    if (drawer.current) drawer.current.layout = { ...drawerPlace.current };
  };
  const choose = (key: string) => {
    // Returns before the drawer is closed or the path changed, since the briefcase is an action to
    // perform and not a workbench to select.
    if (key === BRIEFCASE_MANAGER) return void openBriefcase({ onTransition: handleTransition, onError: handleError });
    // Not a toggle: a choice made while the drawer still slides in must close it too.
    drawer.current?.closeDrawer(false, SLIDE_DURATION);
    Keyboard.dismiss();
    // The current workbench id goes into the path, and the filter is left as it is.
    if (key === ABOUT) return navigator.push(pathTo(ABOUT, workbenchId));
    // A key without a target is taken for a workbench id. The filter is emptied afterwards, so a
    // text typed for one workbench doesn't narrow the next.
    navigator.push(pathTo(targets.get(key)?.route ?? WORKBENCH, key));
    store.setFilter('');
  };

  // Marked by the workbench that the store holds, not by the path, so the mark moves once the
  // selection has been made.
  const entries = [...targets].map(([id, { title }]) => ({ id, label: title, isSelected: id === store.workbench?.id }));

  return (
    <PageContainer
      contextStyles={{ safeAreaView: { backgroundColor: themeStore.getSanitizedTheme().navigationBarBackgroundColor } }}
    >
      <LayerStack>
        <Layer style={{ flex: 1 }}>
          <PageHeader
            uiObjectId={WORKBENCH_UI_OBJECT_ID}
            headerLeftElement={<MenuButton onMenuPress={toggleDrawer} />}
            headerRightProps={bell}
          />
          <WorkbenchLauncherPanel
            workbenchStore={store}
            onTransition={handleTransition}
            onError={handleError}
            onLayout={({ nativeEvent }) => placeDrawer({ top: nativeEvent.layout.y })}
            onSearchLayout={({ nativeEvent }) => placeDrawer({ bottom: nativeEvent.layout.height })}
          />
        </Layer>
        <SlideDrawer ref={drawer}>
          <SideMenu sessionStore={sessionStore} listItems={entries} onMenuItemClick={choose} />
        </SlideDrawer>
      </LayerStack>
    </PageContainer>
  );
});
