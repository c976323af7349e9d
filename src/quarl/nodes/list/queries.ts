import { reaction, when } from 'mobx';
import { serviceFactory } from '@/core/services/serviceFactory';
import { WholeListStore } from '@/core/stores/dialogs/WholeListStore';
import { pageController } from '@/quarl/controllers/pageController';
import { awaitRead } from '@/quarl/controllers/pageController/reading';
import { whenStale } from '@/quarl/nodes/view/whenStale';
import type { ListPage } from './ListPage';

type QueriedList = Pick<ListPage, 'dialogStore' | 'onError'>;

const titles = () => serviceFactory.lang.dialog.errors;

/** Queries a list from its start, and from then on whenever it is stale, until the result is called. */
export function keepQueried({ dialogStore, onError }: QueriedList) {
  const query = { dialogStore, title: titles().errorRefreshingQueryTitle, onError };
  let isStopped = false;
  let stopRefreshing: (() => void) | undefined;
  void pageController.performResetList(query).then(() => {
    if (!isStopped) stopRefreshing = whenStale(dialogStore, () => void pageController.performRefreshList(query));
  });
  const stopReadingOn = dialogStore instanceof WholeListStore ? keepWhole(dialogStore, onError) : undefined;
  return () => {
    isStopped = true;
    stopRefreshing?.();
    stopReadingOn?.();
  };
}

function keepWhole(dialogStore: WholeListStore, onError: QueriedList['onError']) {
  const query = { dialogStore, title: titles().errorRequestingMoreRecordsTitle, onError };
  return reaction(
    () => dialogStore.mustReadOn,
    (mustReadOn) => mustReadOn && void awaitRead(query, dialogStore.readOn()),
  );
}

/** The queries that the user asks for, by scrolling and by pulling. */
export function queryHandlersOf({ dialogStore, onError }: QueriedList) {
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

  function refresh() {
    void pageController.performRefreshList({ dialogStore, title: titles().errorRefreshingQueryTitle, onError });
    dialogStore.setRefreshTriggerByTimer(false);
  }

  return { onRequestMore: () => void requestMore(), onRefresh: refresh };
}
