import { observer } from 'mobx-react-lite';
import { useCallback, useContext, useLayoutEffect } from 'react';
import { calendarHelper } from '@/core/calendarHelper';
import { serviceFactory } from '@/core/services/serviceFactory';
import { CalendarStore } from '@/core/stores/dialogs/CalendarStore';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { pageController } from '@/quarl/controllers/pageController';
import { EngineContext } from '@/quarl/engine/EngineContext';
import { setDateRange } from '@/quarl/nodes/calendar/dateRange';
import { keepQueried } from '@/quarl/nodes/list/queries';
import type { PageBodyProps } from './PageBodyProps';
import { tellOnce, useRefreshTimer } from './useRefreshTimer';
import { ViewContainer } from './ViewContainer';

/** Shows a view of many records. It queries them once, then again on demand and on a timer. */
export const ListDialogView = observer(function ListDialogView({
  dialogStore,
  ...attributes
}: PageBodyProps<ListDialogStore>) {
  const { quarlStore, onError } = useContext(EngineContext);
  const { uiStore } = quarlStore;

  // The request is on its way while the page is being laid out and painted.
  useLayoutEffect(() => {
    // The calendar itself may be drawn later, as in a box far down a page.
    if (dialogStore instanceof CalendarStore) setDateRange(dialogStore, calendarHelper.getDate(dialogStore, uiStore));
    return keepQueried({ dialogStore, onError });
  }, [dialogStore, uiStore, onError]);

  const refreshOnTimer = useCallback(() => {
    // A newer refresh drops the answer to an older one: on a line slower than the timer, nothing new would ever show.
    if (dialogStore.refreshInProgress) return;
    // A row that comes to lie out of sight would take along what is being drawn in it.
    if (uiStore.openDrawings > 0) return dialogStore.setRefreshTriggerByTimer(false);
    const title = serviceFactory.lang.dialog.errors.errorReadingRecordTitle;
    void pageController.performRefreshList({ dialogStore, title, onError: tellOnce(dialogStore, onError) });
  }, [dialogStore, uiStore, onError]);
  useRefreshTimer(dialogStore, refreshOnTimer);

  return <ViewContainer {...attributes} />;
});
