/*
 * Draws the records of a calendar dialog as appointments and turns the user's gestures into
 * changes of the stores. The chosen date and view and the open question are kept through
 * calendarHelper, while the range that is read and the appointment being moved sit in the dialog
 * store. A new date sets a new range and reads again, whereas a new view only changes what is
 * drawn. Moving an appointment takes three steps: askToMove keeps the new times, confirmMove
 * starts the edit action, and saveMove uses the dialog to which that action leads to write them.
 */
import { startOfDay } from 'date-fns/startOfDay';
import { calendarHelper } from '@/core/calendarHelper';
import type { OnTransition } from '@/core/dialogPages/DialogPageProps';
import { listHelper } from '@/core/listHelper';
import { serviceFactory } from '@/core/services/serviceFactory';
import { type AppointmentChange, CalendarStore } from '@/core/stores/dialogs/CalendarStore';
import { uiHelper } from '@/core/uiHelper';
import { rememberLast } from '@/core/utilities/rememberLast';
import { pageController } from '@/quarl/controllers/pageController';
import { awaitRead } from '@/quarl/controllers/pageController/reading';
import { writeWithoutPage } from '@/quarl/controllers/pagelessDialog';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { CalendarViewName, TargetEvent } from '@/quarl/platform/viewProps';
import { type Calendar, type Record as DataRecord, RedirectionUtil } from '@/sdk';
import { daysOfRange, monthOf, setDateRange, toDate } from './calendar/dateRange';
import { getCalendarEvents } from './calendar/getCalendarEvents';
import { RecordsNode } from './RecordsNode';

/** Shows records as the appointments of a day, a week or a month. */
export class CalendarNode extends RecordsNode<CalendarStore> {
  static displayName = engineConstants.component.name.calendar;

  /**
   * The range is passed as its stored string and split into days only inside, because a fresh
   * array of days would differ from the last one at each render.
   */
  private readonly eventsOf = rememberLast((records: readonly DataRecord[], view: Calendar, range: string | null) =>
    getCalendarEvents(records, view, daysOfRange(range)),
  );

  /**
   * The open question is kept in the stores and not in this component, so leaving in the middle of
   * a move has to reset it here.
   */
  componentWillUnmount() {
    super.componentWillUnmount();
    const { dialogStore, uiStore } = this.page;
    // A released dialog has no values any more, and must not get new ones.
    if (dialogStore && calendarHelper.getConfirmation(dialogStore, uiStore))
      calendarHelper.resetCalendar(dialogStore, uiStore);
  }

  render() {
    if (!(this.dialogStore instanceof CalendarStore)) return null;
    const { dialogStore, uiStore } = this.page;
    const { id, view } = dialogStore.dialog;
    const { appointments, allDayCounter } = this.eventsOf(dialogStore.records, view, dialogStore.dateRange);
    const PlatformCalendar = engineComponentFactory.getPlatformComponent('calendar');
    // The resolved properties are spread last, so one of the same name replaces the value given
    // above it.
    return (
      <PlatformCalendar
        appointments={appointments}
        allDayCounter={allDayCounter}
        availableMenuItems={view.menu && uiHelper.asGenericMenu(id, view.menu.findContextMenu())}
        xMenu={pageController.getAvailableExtendedActions(view.type, dialogStore, uiStore)}
        defaultDate={calendarHelper.getDate(dialogStore, uiStore)}
        defaultView={calendarHelper.getView(dialogStore, uiStore) as CalendarViewName | undefined}
        isLoading={dialogStore.queryInProgress}
        notice={this.notice}
        showConfirmation={calendarHelper.getConfirmation(dialogStore, uiStore)}
        onDateChange={this.changeDate}
        onViewChange={this.changeView}
        onMonthCellDoubleClick={this.openDay}
        onEventClick={this.select}
        onEventDoubleClick={this.open}
        onMenuAction={this.performMenuAction}
        onAppointmentUpdate={this.askToMove}
        onConfirm={this.confirmMove}
        onCancel={this.cancelMove}
        {...this.resolveProperties()}
      />
    );
  }

  /**
   * The store's own notice counts only once its range has been read. Without such a read, a
   * running query shows nothing yet, and no running query means that the read did not succeed, so
   * the error title appears.
   */
  private get notice() {
    const { dialogStore } = this.page;
    if (dialogStore.isRangeRead) return dialogStore.notice;
    return dialogStore.queryInProgress ? undefined : serviceFactory.lang.dialog.errors.errorRefreshingQueryTitle;
  }

  private changeDate = (date: Date) => {
    const { page } = this;
    const { dialogStore, uiStore } = page;
    this.endSelection();
    // Two Date objects are never equal by identity, hence the comparison of milliseconds. The same
    // date ends the selection but causes no read.
    if (date.getTime() === toDate(calendarHelper.getDate(dialogStore, uiStore)).getTime()) return;
    const title = serviceFactory.lang.dialog.errors.errorRefreshingQueryTitle;
    // Date and range are set before the refresh is called, so that it finds the new range. The
    // transaction does not wait for the answer, and the title given here takes the place of any
    // that the page has.
    uiStore.asTransaction(() => {
      calendarHelper.setDate(dialogStore, uiStore, startOfDay(date));
      setDateRange(dialogStore, date);
      void awaitRead({ ...page, title }, calendarHelper.refreshCalendar(dialogStore));
    });
  };

  /**
   * Neither the range nor the records are touched here, so openDay can use this after setting a
   * date without causing a read.
   */
  private changeView = (view: CalendarViewName) => {
    this.endSelection();
    calendarHelper.setView(this.page.dialogStore, this.page.uiStore, view);
  };

  /** Only a day of the chosen month: its appointments are there already. */
  private openDay = ({ target }: TargetEvent) => {
    const { dialogStore, uiStore } = this.page;
    const text = target.getAttribute('date');
    const [first, last] = monthOf(calendarHelper.getDate(dialogStore, uiStore));
    // Both ends of the month count as inside. With a date in March chosen, a double click on a
    // cell of 1 April lies after the last day and does nothing, and so does a target without a
    // date.
    if (!text || !(first <= toDate(text) && toDate(text) <= last)) return;
    calendarHelper.setDate(dialogStore, uiStore, text);
    this.changeView('Day');
  };

  private select = ({ data }: { data: { objectId: string } }) => this.selectAlone(data.objectId);

  private open = ({ target }: TargetEvent) => {
    const { dialogStore, uiStore } = this.page;
    const recordId = target.getAttribute('objectid');
    // Outside selection mode the old selection is dropped before the action runs. In selection
    // mode the user's choice stays as it is.
    if (!pageController.getSelectionMode(dialogStore, uiStore)) listHelper.clearSelectedRecords(uiStore, dialogStore);
    if (recordId) this.performDefaultAction(recordId);
  };

  /**
   * Nothing is written yet: the new times, keyed by record id, wait in the store until confirmMove
   * or cancelMove is called.
   */
  private askToMove = ({ changed }: { changed: AppointmentChange }) => {
    const { dialogStore, uiStore } = this.page;
    dialogStore.setUpdatedRecord(changed);
    calendarHelper.setConfirmation(dialogStore, uiStore, true);
  };

  private cancelMove = () => {
    const { dialogStore, uiStore } = this.page;
    dialogStore.setUpdatedRecord(null);
    calendarHelper.setConfirmation(dialogStore, uiStore, false);
  };

  /**
   * The updated record is left in the store on purpose, since saveMove reads the times from it
   * after the edit action has answered. Only the first key is used, so one appointment moves at a
   * time.
   */
  private confirmMove = () => {
    const { page } = this;
    calendarHelper.setConfirmation(page.dialogStore, page.uiStore, false);
    const [recordId] = Object.keys(page.dialogStore.updatedRecord ?? {});
    if (!recordId) return;
    const move = { actionId: 'edit', selectedArray: [recordId], onTransition: this.saveMove };
    // The move is spread after the page, so saveMove receives the transition of this action
    // instead of the page's own handler.
    pageController.performActionWithConfirmation({ ...page, ...move });
  };

  /** The action keeps the page busy until this has ended, in whatever way. */
  private saveMove: OnTransition = async (redirection) => {
    const { page } = this;
    const { dialogStore, uiStore } = page;
    const [times] = Object.values(dialogStore.updatedRecord ?? {});
    // Without new times, or when the action leads somewhere other than a dialog, the page handles
    // the transition as usual.
    if (!times || !RedirectionUtil.isDialogRedirection(redirection)) return page.onTransition(redirection);
    const values = movedValues(dialogStore.dialog.view, times, calendarHelper.getView(dialogStore, uiStore));
    const formId = dialogStore.getRootDialogId();
    pageController.setGloballyBusy(formId, uiStore, {
      loadingText: serviceFactory.lang.loadingStatus.processingRequest,
    });
    // The empty handler keeps a transition that follows the write from moving the page away from
    // the calendar.
    const isSaved = await writeWithoutPage({ ...page, onTransition: () => {} }, redirection.dialogId, values);
    // The root dialog is refreshed only after a successful save; otherwise the result is false and
    // the calendar is not read again.
    return isSaved && dialogStore.sessionStore.openOrRefreshDialogStore(formId);
  };
}

/** In a month an appointment ends with the midnight after its last day. */
function movedValues(view: Calendar, { startDate, endDate }: AppointmentChange[string], viewName = 'Month') {
  // An end of 13 March 00:00 in a month becomes 12 March 23:59:59.999, so the last day is the
  // 12th. In other views the end date is the day of the start. A view name that is undefined
  // counts as a month.
  const values: [name: string | undefined, value: Date | number][] = [
    [view.startDatePropertyName, startDate],
    [view.occurDatePropertyName, startDate],
    [view.endDatePropertyName, viewName === 'Month' ? endDate.getTime() - 1 : startDate],
  ];
  // Only a day view sends times of day; after a move in another view those properties are absent
  // from the values.
  if (viewName === 'Day') {
    values.push([view.startTimePropertyName, startDate], [view.endTimePropertyName, endDate]);
    values.push([view.occurTimePropertyName, startDate]);
  }
  // A view need not name all of these properties. Pairs without a name are dropped, or they would
  // be written under the key "undefined".
  return Object.fromEntries(values.filter(([name]) => name));
}
