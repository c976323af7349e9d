import { when } from 'mobx';
import { listHelper } from '@/core/listHelper';
import { serviceFactory } from '@/core/services/serviceFactory';
import { pageController } from '@/quarl/controllers/pageController';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { ListProps } from '@/quarl/platform/listProps';
import type { ListPage } from './ListPage';

/** What a list asks of the server. */
export function requestHandlersOf(page: ListPage) {
  const { dialogStore, uiStore, onError } = page;
  const titles = () => serviceFactory.lang.dialog.errors;

  /** A list tells only once that its end is near, so the request must outlast a query that brings no more rows. */
  async function requestMore() {
    if (dialogStore.queryInProgress) {
      const { records, dataChange } = dialogStore;
      await when(() => !dialogStore.queryInProgress);
      const hasFailed = dialogStore.dataChange === dataChange;
      if (hasFailed || dialogStore.isReleased || dialogStore.records.length > records.length) return;
    }
    await pageController.performMoreRecords({ dialogStore, title: titles().errorRequestingMoreRecordsTitle, onError });
  }

  const onMenuAction: ListProps['onMenuAction'] = ({ id, modifiers, ...actionParams }) => {
    if (!id) return;
    const selectedArray = listHelper.getSelectedAsArray(uiStore, dialogStore);
    pageController.performActionWithConfirmation({ ...page, actionId: id, selectedArray, modifiers, actionParams });
  };

  return {
    onMenuAction,
    onRequestMore: () => void requestMore(),
    onRefresh: () =>
      void pageController.performRefreshList({ dialogStore, title: titles().errorRefreshingQueryTitle, onError }),
    onSave: () =>
      pageController.performActionWithConfirmation({ ...page, actionId: engineConstants.action.clientActions.save }),
    asyncDataCallback: (propertyName: string, recordId?: string) =>
      dialogStore.dialog.readLargeProperty(propertyName, recordId),
  };
}
