import { constants, FollowUp, FollowUpState, rootStore } from '@/core/zucore';

const { APPLICATION_UI_ID, NOTIFICATION_ACTION, WORKBENCH_UI_OBJECT_ID, WORKBENCH_PAGE_INITIAL_ACTION_TAKEN } =
  constants.ui;
const { PENDING, RUNNING } = FollowUpState;

const getNotificationState = () => rootStore.uiStore.getValueForUIObject(APPLICATION_UI_ID, NOTIFICATION_ACTION);
const getInitialState = () =>
  rootStore.uiStore.getValueForUIObject(WORKBENCH_UI_OBJECT_ID, WORKBENCH_PAGE_INITIAL_ACTION_TAKEN);

export const isStartUpActionRunning = () => getNotificationState() === RUNNING || getInitialState() === RUNNING;

/**
 * The action that is due after a login, if any: that of a notification opened before it, else the session's initial
 * one. It is marked as running here, and as done by the workbench controller. No mark outlasts a restart.
 */
export function takeStartUpAction() {
  const { sessionStore, uiStore } = rootStore;
  const { notificationsAction } = sessionStore;
  if (notificationsAction && getNotificationState() === PENDING) {
    uiStore.setValueForUIObject(APPLICATION_UI_ID, NOTIFICATION_ACTION, RUNNING, false);
    return { launcher: notificationsAction, kind: FollowUp.NOTIFICATIONS_ACTION };
  }

  const appWindow = sessionStore.session?.appWindow;
  const initialAction = appWindow?.initialAction;
  if (!initialAction || getInitialState()) return undefined;
  const workbenchId = appWindow.workbenches
    .map(({ actions }) => actions.find(({ actionId }) => actionId === initialAction.actionId)?.workbenchId)
    .find(Boolean);
  if (!workbenchId) return undefined;

  // The routes read it there, to choose the workbench that the user comes back to.
  initialAction.workbenchId = workbenchId;
  uiStore.setValueForUIObject(WORKBENCH_UI_OBJECT_ID, WORKBENCH_PAGE_INITIAL_ACTION_TAKEN, RUNNING, false);
  return { launcher: initialAction, kind: FollowUp.INITIAL_ACTION };
}
