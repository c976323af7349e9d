import { constants } from '@/core/constants';
import type { OnError, OnTransition, TransitionModifiers } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { FollowUp, FollowUpState } from '@/core/stores/FollowUp';
import { rootStore } from '@/core/stores/rootStore';
import type { UiStore } from '@/core/stores/UiStore';
import type { WorkbenchStore } from '@/core/stores/WorkbenchStore';
import { isRefusal } from '@/sdk';
import { clearGloballyBusy, setGloballyBusy } from './pageController/requests';
import { withDoubt } from './pageController/unseenActions';

const {
  APPLICATION_UI_ID,
  GLOBAL_SDK_BUSY,
  NOTIFICATION_ACTION,
  WORKBENCH_UI_OBJECT_ID,
  WORKBENCH_PAGE_INITIAL_ACTION_TAKEN,
} = constants.ui;

/** The key of the workbench page's UI value that names the launcher at work. */
export const ACTIVE_LAUNCHER_ID = 'WorkbenchPageActiveLauncherId';

interface Launcher {
  id: string;
  workbenchId: string;
  name?: string;
  text?: string;
  offlineMode?: string | boolean;
}

export const workbenchController = { setGloballyBusy, clearGloballyBusy, isBusy, performWorkbenchAction };

/** An action is being launched. Until its transition has ended, no other one can be. */
function isBusy(uiStore: UiStore) {
  return Boolean(uiStore.getValueForUIObject(WORKBENCH_UI_OBJECT_ID, GLOBAL_SDK_BUSY));
}

/**
 * Completes once the transition has begun; the launcher stays active until it has ended. Does nothing while the page is
 * busy: that is the second press.
 */
async function performWorkbenchAction(
  uiStore: UiStore,
  workbenchStore: WorkbenchStore | null | undefined,
  onTransition: OnTransition,
  onError: OnError,
  launcher: Launcher,
  followUp?: number | null,
  modifiers?: TransitionModifiers,
) {
  if (isBusy(uiStore)) return;
  const store = workbenchStore ?? rootStore.sessionStore.selectedWorkbenchStore;
  const sessionId = store.sessionStore.session?.id;
  // What a session that has ended was waiting for must leave no trace in the next one.
  const isSameSession = () => store.sessionStore.session?.id === sessionId;

  const succeed = () => {
    if (!isSameSession()) return;
    store.setFilter('');
    endLaunch(uiStore, followUp);
  };
  const fail = (err: unknown) => {
    if (!isSameSession()) return;
    endLaunch(uiStore, followUp);
    const { lang } = serviceFactory;
    const name = (workbenchStore ? launcher.name : launcher.text) ?? launcher.name ?? launcher.text ?? '';
    onError({
      id: WORKBENCH_UI_OBJECT_ID,
      title: lang.formatString(lang.dialog.errors.errorLaunchingTitle, name),
      err,
    });
  };

  beginLaunch(uiStore, launcher);
  try {
    const redirection = await store.performWorkbenchAction(launcher.workbenchId, launcher.id);
    void Promise.resolve(onTransition(redirection, modifiers)).then(succeed, fail);
  } catch (err) {
    // What can be taken offline only opens something.
    const isSure = isRefusal(err) || launcher.offlineMode;
    fail(isSure ? err : withDoubt(err, serviceFactory.lang.dialog.errors.unsureLaunchMsg));
  }
}

function beginLaunch(uiStore: UiStore, { id, name }: Launcher) {
  uiStore.asTransaction(() => {
    setGloballyBusy(WORKBENCH_UI_OBJECT_ID, uiStore, name ? { menu: { label: name } } : {});
    uiStore.setValueForUIObject(WORKBENCH_UI_OBJECT_ID, ACTIVE_LAUNCHER_ID, id, false);
  });
}

function endLaunch(uiStore: UiStore, followUp?: number | null) {
  uiStore.asTransaction(() => {
    uiStore.setValueForUIObject(WORKBENCH_UI_OBJECT_ID, ACTIVE_LAUNCHER_ID, null, false);
    if (followUp === FollowUp.INITIAL_ACTION) {
      uiStore.setValueForUIObject(WORKBENCH_UI_OBJECT_ID, WORKBENCH_PAGE_INITIAL_ACTION_TAKEN, FollowUpState.DONE);
    } else if (followUp === FollowUp.NOTIFICATIONS_ACTION) {
      uiStore.setValueForUIObject(APPLICATION_UI_ID, NOTIFICATION_ACTION, FollowUpState.DONE);
    }
    clearGloballyBusy(WORKBENCH_UI_OBJECT_ID, uiStore);
  });
}
