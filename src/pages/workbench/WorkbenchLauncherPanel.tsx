/*
 * Shows the launchers of one workbench, filtered by the search text, and sends both taps and
 * start-up actions through the same launch function. On mounting, one layout effect resets the
 * view and the next takes a due start-up action if the controller isn't busy. A change of the busy
 * state runs that second effect again, so a waiting action gets its turn when the running one
 * ends. While a start-up action is marked as running, a loading page stands in for the list.
 * Results leave through onTransition and onError.
 */
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { KeyboardAvoidingView, type LayoutChangeEvent, ScrollView, StyleSheet, Text, View } from 'react-native';
import { PageLoading } from '@/components/platform/page/PageLoading';
import {
  ACTIVE_LAUNCHER_ID,
  constants,
  type OnError,
  type OnTransition,
  rootStore,
  serviceFactory,
  workbenchController,
  type WorkbenchStore,
} from '@/core/zucore';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import type { WorkbenchAction } from '@/sdk';
import { LauncherList } from './LauncherList';
import { SearchBox } from './SearchBox';
import { isStartUpActionRunning, takeStartUpAction } from './takeStartUpAction';
import { QueuedEditsLink } from './QueuedEditsLink';

const IS_GRID = 'WorkbenchPageIsGrid';
/**
 * The search appears from the eleventh launcher on. The test further down counts all actions of
 * the workbench, not the filtered ones, or the field would vanish as soon as typing had narrowed
 * the list to ten.
 */
const MOST_LAUNCHERS_WITHOUT_SEARCH = 10;
const { WORKBENCH_UI_OBJECT_ID } = constants.ui;

interface Props {
  workbenchStore: WorkbenchStore;
  onTransition: OnTransition;
  onError: OnError;
  onLayout?: (event: LayoutChangeEvent) => void;
  onSearchLayout?: (event: LayoutChangeEvent) => void;
}

/** The launchers of the selected workbench. It performs the action that is due after a login as soon as none is under way. */
export const WorkbenchLauncherPanel = observer(function WorkbenchLauncherPanel({
  workbenchStore,
  onTransition,
  onError,
  onLayout,
  onSearchLayout,
}: Props) {
  const { uiStore, themeStore } = rootStore;
  // The promise is dropped on purpose with void, as the outcome is reported through the two
  // callbacks. A start-up action passes its own kind; without one the kind is 0.
  const launch = (launcher: WorkbenchAction, kind = 0) =>
    void workbenchController.performWorkbenchAction(uiStore, workbenchStore, onTransition, onError, launcher, kind);

  // Begins each mounting in the grid view with an empty filter. A text left in the store would
  // otherwise still narrow the list, even in a workbench too small to show the search field.
  const start = useLatestCallback(() => {
    uiStore.setValueForUIObject(WORKBENCH_UI_OBJECT_ID, IS_GRID, true);
    workbenchStore.setFilter('');
  });
  useLayoutEffect(() => start(), [start]);

  // Read during the render so that the observer draws again when it changes; the effect below
  // depends on that.
  const isBusy = workbenchController.isBusy(uiStore);
  const launchDueAction = useLatestCallback(() => {
    const due = takeStartUpAction();
    if (due) launch(due.launcher, due.kind);
  });
  // Takes at most one action per run. With two due, the second waits until the busy state has
  // changed back or the panel has been mounted again, as happens after an error panel is closed.
  useLayoutEffect(() => {
    if (!isBusy) launchDueAction();
  }, [isBusy, launchDueAction]);

  // Must stay below the hooks, since React needs the same hooks in each render. A launcher that
  // was tapped sets neither start-up mark, so the list stays in view while it runs.
  if (isStartUpActionRunning()) return <PageLoading />;

  const theme = themeStore.getSanitizedTheme();
  const launchers = workbenchStore.filteredActions;

  return (
    <KeyboardAvoidingView
      // Android too: an app that is drawn from edge to edge is not made smaller for the keyboard.
      behavior="padding"
      keyboardVerticalOffset={45}
      onLayout={onLayout}
      style={{ flex: 1 }}
    >
      <ScrollView
        // Each workbench begins at its top.
        key={workbenchStore.workbench?.id}
        keyboardShouldPersistTaps="handled"
        style={{ flex: 1, backgroundColor: theme.workbenchLauncherBackgroundColor }}
      >
        <LauncherList
          launchers={launchers}
          activeLauncherId={uiStore.getValueForUIObject(WORKBENCH_UI_OBJECT_ID, ACTIVE_LAUNCHER_ID)}
          displayStyle={uiStore.getValueForUIObject(WORKBENCH_UI_OBJECT_ID, IS_GRID) ? 'view-grid' : 'view-list'}
          onLauncherPress={launch}
        />
        {workbenchStore.filterBy !== '' && launchers.length === 0 && (
          // On the ground of the search field, where the tenant's text can be read.
          <View style={[styles.notice, { backgroundColor: theme.inputBackgroundColor }]}>
            <Text style={theme.fonts.default}>{serviceFactory.lang.generic.nothingFound}</Text>
          </View>
        )}
      </ScrollView>
      <QueuedEditsLink onTransition={onTransition} onError={onError} />
      {workbenchStore.actions.length > MOST_LAUNCHERS_WITHOUT_SEARCH && (
        <SearchBox
          onLayout={onSearchLayout}
          inputValue={workbenchStore.filterBy}
          onInputChange={(text) => workbenchStore.setFilter(text)}
          onClearInput={() => workbenchStore.setFilter('')}
        />
      )}
    </KeyboardAvoidingView>
  );
});

const styles = StyleSheet.create({
  notice: { alignSelf: 'center', marginHorizontal: 20, padding: 14, borderRadius: 20 },
});
