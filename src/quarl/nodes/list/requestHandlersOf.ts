import { getSelectedAsArray } from '@/core/listHelper/selection';
import { pageController } from '@/quarl/controllers/pageController';
import { performMenuEntry } from '@/quarl/controllers/performMenuEntry';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { ListProps } from '@/quarl/platform/listProps';
import type { ListPage } from './ListPage';
import { queryHandlersOf } from './queries';

/** What a list asks of the server. */
export function requestHandlersOf(page: ListPage) {
  /** A row's own menu: the finger was on it, wherever the list believes to stand. */
  const onMenuAction: ListProps['onMenuAction'] = (entry) =>
    performMenuEntry(page, entry, getSelectedAsArray(page.uiStore, page.dialogStore));
  return {
    onMenuAction,
    ...queryHandlersOf(page),
    onSave: () =>
      pageController.performActionWithConfirmation({ ...page, actionId: engineConstants.action.clientActions.save }),
    asyncDataCallback: (propertyName: string, recordId?: string) =>
      page.dialogStore.dialog.readLargeProperty(propertyName, recordId),
  };
}
