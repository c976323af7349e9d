import { ACTIVE_LAUNCHER_ID, constants, rootStore, serviceFactory } from '@/core/zucore';
import type { DialogRouteHandler } from '@/pages/navigation/DialogRouteHandler';

const ACTION_ID = 'Briefcase';

/** The briefcase stands in the side menu like a workbench, but choosing it opens its dialog at once. */
export async function openBriefcase({
  handleTransition,
  handleError,
}: Pick<DialogRouteHandler, 'handleTransition' | 'handleError'>) {
  const { lang } = serviceFactory;
  const store = rootStore.sessionStore.selectedWorkbenchStore;
  try {
    await handleTransition(await store.performWorkbenchAction(constants.routes.BRIEFCASE_MANAGER, ACTION_ID));
    store.setFilter('');
  } catch (err) {
    handleError({ title: lang.formatString(lang.dialog.errors.errorLaunchingTitle, ACTION_ID), err });
  } finally {
    rootStore.uiStore.setValueForUIObject(constants.ui.WORKBENCH_UI_OBJECT_ID, ACTIVE_LAUNCHER_ID, null, false);
  }
}
