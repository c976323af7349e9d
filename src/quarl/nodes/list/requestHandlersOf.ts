import { listHelper } from '@/core/listHelper';
import { pageController } from '@/quarl/controllers/pageController';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { ListProps } from '@/quarl/platform/listProps';
import type { ListPage } from './ListPage';
import { queryHandlersOf } from './queries';

/** What a list asks of the server. */
export function requestHandlersOf(page: ListPage) {
  const { dialogStore, uiStore } = page;

  const onMenuAction: ListProps['onMenuAction'] = ({ id, modifiers, ...actionParams }) => {
    if (!id) return;
    const selectedArray = listHelper.getSelectedAsArray(uiStore, dialogStore);
    pageController.performActionWithConfirmation({ ...page, actionId: id, selectedArray, modifiers, actionParams });
  };

  return {
    onMenuAction,
    ...queryHandlersOf(page),
    onSave: () =>
      pageController.performActionWithConfirmation({ ...page, actionId: engineConstants.action.clientActions.save }),
    asyncDataCallback: (propertyName: string, recordId?: string) =>
      dialogStore.dialog.readLargeProperty(propertyName, recordId),
  };
}
