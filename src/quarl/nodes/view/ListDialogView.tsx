import { reaction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useCallback, useContext, useLayoutEffect } from 'react';
import { serviceFactory } from '@/core/services/serviceFactory';
import { CalendarStore } from '@/core/stores/dialogs/CalendarStore';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { WholeListStore } from '@/core/stores/dialogs/WholeListStore';
import { pageController } from '@/quarl/controllers/pageController';
import { awaitRead } from '@/quarl/controllers/pageController/reading';
import { EngineContext } from '@/quarl/engine/EngineContext';
import { keepQueried } from '@/quarl/nodes/list/queries';
import type { PageBodyProps } from './PageBodyProps';
import { useRefreshTimer } from './useRefreshTimer';
import { ViewContainer } from './ViewContainer';

/** Shows a view of many records. It queries them once, then again on demand and on a timer. */
export const ListDialogView = observer(function ListDialogView({
  dialogStore,
  ...attributes
}: PageBodyProps<ListDialogStore>) {
  const { onError } = useContext(EngineContext);

  // The request is on its way while the page is being laid out and painted.
  useLayoutEffect(() => {
    const recordId = dialogStore instanceof CalendarStore ? dialogStore.dateRange : undefined;
    return keepQueried({ dialogStore, onError }, recordId);
  }, [dialogStore, onError]);

  useLayoutEffect(() => {
    if (!(dialogStore instanceof WholeListStore)) return undefined;
    const title = serviceFactory.lang.dialog.errors.errorRequestingMoreRecordsTitle;
    return reaction(
      () => dialogStore.mustReadOn,
      (mustReadOn) => mustReadOn && void awaitRead({ dialogStore, title, onError }, dialogStore.readOn()),
    );
  }, [dialogStore, onError]);

  const refreshOnTimer = useCallback(() => {
    const title = serviceFactory.lang.dialog.errors.errorReadingRecordTitle;
    void pageController.performRefreshList({ dialogStore, title, onError });
  }, [dialogStore, onError]);
  useRefreshTimer(dialogStore, refreshOnTimer);

  return <ViewContainer {...attributes} />;
});
