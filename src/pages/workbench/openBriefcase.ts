/*
 * Launches the briefcase through the selected workbench's store and hands the result to
 * onTransition. A failure of the launch or of the transition goes to onError instead of rejecting
 * the promise, so callers may drop it.
 */
import { ACTIVE_LAUNCHER_ID, constants, type PageCallbacks, rootStore, serviceFactory } from '@/core/zucore';
import { GenericDialogDelegateTools } from '@/sdk/offline';

const ACTION_ID = 'Briefcase';
export const QUEUED_EDITS_TAB = 1;

/** The briefcase stands in the side menu like a workbench, but choosing it opens its dialog at once. */
export async function openBriefcase({ onTransition, onError }: PageCallbacks, tab = 0) {
  const { lang } = serviceFactory;
  const managerId = GenericDialogDelegateTools.DOWNLOAD_MANAGER_ROOT_DIALOG_ID;
  // Set before the launch, so that the dialog finds the wanted tab when it opens.
  rootStore.uiStore.setValueForUIObject(managerId, constants.ui.ACTIVE_TAB_INDEX, tab, false);
  const store = rootStore.sessionStore.selectedWorkbenchStore;
  try {
    await onTransition(await store.performWorkbenchAction(constants.routes.BRIEFCASE_MANAGER, ACTION_ID));
    // Reached after a successful transition; a failure keeps the filter.
    store.setFilter('');
  } catch (err) {
    onError({ title: lang.formatString(lang.dialog.errors.errorLaunchingTitle, ACTION_ID), err });
  } finally {
    // Runs after success and failure alike, so no launcher stays marked as active.
    rootStore.uiStore.setValueForUIObject(constants.ui.WORKBENCH_UI_OBJECT_ID, ACTIVE_LAUNCHER_ID, null, false);
  }
}
