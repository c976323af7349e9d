/*
 * Draws the calendar of sample visits at a fixed time and checks what it asks of the server and
 * what it shows. The first half turns from month to month while reads hang, fail or are repeated
 * by a timer or an action. The rest covers which appointment the menu is about, how a full month
 * is read to its end, and what double taps and drags do. Most tests compare the ranges in the
 * requests, so the order of the turns matters.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { CalendarStore } from '@/core/stores/dialogs/CalendarStore';
import { constants } from '@/core/zucore';
import { performMenuEntry } from '@/quarl/controllers/performMenuEntry';
import type { CalendarProps } from '@/quarl/platform/viewProps';
import { drawDialog, drawDocument } from '@test/drawing/drawDocument';
import { recordPlatformProps } from '@test/drawing/recordPlatformProps';
import { controlClock } from '@test/time/controlClock';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import type { Row } from '../../../sample-server/declare';
import type { SampleServer } from '../../../sample-server/SampleServer';
import { createVisits, visitCalendar } from '../../../sample-server/tenant/planning/visits';
import sample from './CalendarNode.sample.json';

const letTimePass = controlClock();
// Months count from 0, so this is 17 December 2026 at nine, local time.
beforeEach(() => jest.setSystemTime(new Date(2026, 11, 17, 9)));

/**
 * Local midnight written as a UTC day, so the result depends on the time zone of the run. One hour
 * east of UTC, midnight of 24 November gives 2026-11-23.
 */
const utcDay = (...day: [number, number, number]) => new Date(...day).toISOString().slice(0, 10);
/**
 * The range reaches seven days past the month on both sides: 1 December less 7 days is 24
 * November, and 31 December plus 7 is 7 January.
 */
const december = `CALENDAR:${utcDay(2026, 10, 24)}:${utcDay(2027, 0, 7)}`;
const january = `CALENDAR:${utcDay(2026, 11, 25)}:${utcDay(2027, 1, 7)}`;
const february = `CALENDAR:${utcDay(2027, 0, 25)}:${utcDay(2027, 2, 7)}`;

/**
 * One member of the body of each read of records, in the order of the requests. By default it is
 * the one that carries the range.
 */
const asked = (server: SampleServer, member = 'fromRecordId') =>
  server.requests('POST records').map(({ body }) => (body as Record<string, unknown>)[member]);
const press = async (name: string) => {
  fireEvent.press(screen.getByRole('button', { name }));
  await letAnswersArrive();
};

// The dialog is read when it is drawn, after 60 seconds by its timer, and after the action. The
// three ranges must be equal, since the month has not been turned.
test('every read carries the range: the first, that of the timer, and that after an action', async () => {
  const view = { refreshTimerInMillis: 60_000 };
  const children = [visitCalendar(createVisits())];
  const { server, store } = await drawDialog({ kind: 'form', name: 'Timed', view, children });
  await letTimePass(60_000);
  await act(() => store.performMenuAction({ actionId: 'complete', targets: ['V-6'] }));
  await letAnswersArrive();
  expect(asked(server)).toEqual([december, december, december]);
  expect(screen.getByText('9:00a Seal change (done)')).toBeOnTheScreen();
});

// December is read before the hold, so the three held reads are those of the turns. Going back to
// January and on to February asks for both again instead of waiting for the reads that hang, and
// letting those go brings no further request.
test('a month is read at once while older reads hang, which end', async () => {
  const { server } = await drawDocument(sample);
  const release = server.faults.hold('POST records', { times: 3 });
  await press('Next');
  await press('Next');
  expect(asked(server)).toEqual([december, january, february]);
  await press('Previous');
  await press('Next');
  expect(asked(server)).toEqual([december, january, february, january, february]);
  release();
  await letAnswersArrive();
  expect(asked(server)).toHaveLength(5);
});

test('the month on show is the last to be read, whatever older reads hang and have been called for again', async () => {
  let release = () => {};
  // The hold is set before the drawing, so the very first read hangs as well.
  const { server, store } = await drawDialog(visitCalendar(createVisits()), ({ faults }) => {
    release = faults.hold('POST records', { times: 3 });
  });
  // Three turns forward from December lead to March and one back to February, which must be the
  // last month asked for.
  for (const turn of ['Next', 'Next', 'Next', 'Previous']) await press(turn);
  release();
  await letAnswersArrive();
  expect(asked(server).at(-1)).toBe(february);

  release = server.faults.hold('POST records', { times: 3 });
  // Now from February to January and back, with an action after each turn that calls for yet
  // another read. The last read must again be for the month on show.
  for (const turn of ['Previous', 'Next']) {
    await press(turn);
    await act(() => store.performMenuAction({ actionId: 'complete', targets: ['V-6'] }));
    await letAnswersArrive();
  }
  release();
  await letAnswersArrive();
  expect(asked(server).at(-1)).toBe(february);
});

// A request made offline is still recorded, so January appears in the list although it failed. The
// failed month must not count as read: coming back to it asks again, and the error is not reported
// a second time.
test('a month that cannot be read is reported once, over the calendar, and the next turn tries again', async () => {
  const { server, onError } = await drawDocument(sample);
  server.faults.isOffline = true;
  await press('Next');
  expect(onError.mock.calls).toMatchObject([[{ type: 'SOFT' }]]);
  expect(asked(server)).toEqual([december, january]);
  server.faults.isOffline = false;
  await press('Previous');
  await press('Next');
  expect(asked(server)).toEqual([december, january, december, january]);
  expect(onError).toHaveBeenCalledTimes(1);
});

// "Today" leads to the day that is already on show, since the visit is on the 17th and so is the
// clock. Even then the tapped appointment must be let go, and the menu must send nothing.
test.each(['Next', 'Today', 'Week'])(
  'after "%s" the menu does not reach an appointment that was tapped before',
  async (turn) => {
    const { server, page } = await drawDialog(visitCalendar(createVisits()));
    await press('Day');
    await press('1:05p Pump audit');
    await press(turn);
    performMenuEntry(page, { id: 'complete' });
    await letAnswersArrive();
    expect(server.requests('POST actions/complete')).toEqual([]);
  },
);

// In a list, a record out of sight may be left out of the targets. In a calendar the tapped
// appointment counts even when the place of the list says that nothing is in sight.
test('the menu is about the appointment that was tapped, wherever a list of them beside the calendar stands', async () => {
  const { server, page, store } = await drawDialog(visitCalendar(createVisits()));
  (store as CalendarStore).place.showIn({ isInSight: () => false });
  await press('Day');
  await press('1:05p Pump audit');
  performMenuEntry(page, { id: 'complete' });
  await letAnswersArrive();
  expect(server.requests('POST actions/complete')).toMatchObject([{ body: { targets: ['V-2'] } }]);
});

// The status has three cases: loading while the read hangs, none once it has arrived, and the
// failure when it is refused. Turning back to a month that could be read clears the failure.
test('a month without its appointments says that they are being read, or could not be', async () => {
  const { server } = await drawDocument(sample);
  const release = server.faults.hold('POST records');
  await press('Next');
  expect(screen.getByRole('status')).toHaveTextContent('Loading...');
  release();
  await letAnswersArrive();
  expect(screen.queryByRole('status')).toBeNull();
  server.faults.refuse('POST records', 'Busy');
  await press('Next');
  expect(screen.getByRole('status')).toHaveTextContent(/^A failure/);
  await press('Previous');
  expect(screen.queryByRole('status')).toBeNull();
});

const many = (length: number) => Array.from({ length }, (_, id): Row => ({ id: `V-${id}`, from: '2026-12-03' }));

// The reads for 500 and for 1000 come back full, so there may be more. The one for 2000 brings
// 1100, which is fewer than asked for, and ends the reading.
test('a full month is asked for with twice the rows until all are there', async () => {
  const calendar = recordPlatformProps('calendar');
  const { server } = await drawDialog(visitCalendar(many(1100)), calendar.install);
  await letAnswersArrive();
  expect(asked(server, 'fetchMaxRecords')).toEqual([500, 1000, 2000]);
  expect(calendar.props.appointments).toHaveLength(1100);
});

// The 3000 rows share 400 ids. The first 500 rows already hold them all, so the next 1000 are full
// but bring no new id. Without a stop here the limit would be doubled again.
test('reading on ends with a read that brings nothing new', async () => {
  const { server } = await drawDialog(visitCalendar(many(3000).map((row, id) => ({ ...row, id: `V-${id % 400}` }))));
  await letAnswersArrive();
  expect(asked(server, 'fetchMaxRecords')).toEqual([500, 1000]);
});

/**
 * The recorded props let a test call the gesture handlers directly. The visits are handed back
 * too, as they are the rows in which a saved change shows.
 */
async function drawWithAllGestures() {
  const calendar = recordPlatformProps('calendar');
  const visits = createVisits();
  return { calendar, visits, ...(await drawDialog(visitCalendar(visits), calendar.install)) };
}

/**
 * Stands in for the event of a double tap. It gives the same value whatever attribute is asked
 * for.
 */
const attribute = (value: string) => ({ target: { getAttribute: () => value } });

// 30 November is on the December page but not in the chosen month, so its double tap changes
// nothing. 31 December switches to the view of that day.
test('a double tap opens an appointment, or a day of the chosen month', async () => {
  const { calendar, server } = await drawWithAllGestures();
  act(() => calendar.props.onMonthCellDoubleClick(attribute('2026-11-30')));
  expect(calendar.props.defaultView).toBeUndefined();
  act(() => calendar.props.onMonthCellDoubleClick(attribute('2026-12-31')));
  expect(calendar.props).toMatchObject({ defaultView: 'Day', defaultDate: '2026-12-31' });
  act(() => calendar.props.onEventDoubleClick(attribute('V-2')));
  await letAnswersArrive();
  expect(server.requests('POST actions/open')).toMatchObject([{ body: { targets: ['V-2'] } }]);
});

const changed = { 'V-2': { startDate: new Date(2026, 11, 20, 8), endDate: new Date(2026, 11, 23) } };

/**
 * A confirmed drag reads the record and then writes it, so the answers are awaited twice.
 */
async function drag({ props }: { props: CalendarProps }, answer: 'onConfirm' | 'onCancel') {
  act(() => props.onAppointmentUpdate({ changed }));
  act(() => props[answer]());
  await letAnswersArrive();
  await letAnswersArrive();
}

// The visit is dragged to 20 December at 8:00, ending at midnight of the 23rd. A month moves only
// the days and keeps 13:05; its last day is the 22nd, because that midnight belongs to no further
// day. Of the three views, only the day saves the new times.
test.each([
  ['Month', { to: '2026-12-22', fromTime: '13:05:00' }],
  ['Week', { to: '2026-12-20', fromTime: '13:05:00' }],
  ['Day', { to: '2026-12-20', fromTime: '08:00:00', toTime: '00:00:00' }],
] as const)('a confirmed drag in a %s saves %j', async (view, saved) => {
  const { calendar, visits, server, onTransition } = await drawWithAllGestures();
  act(() => calendar.props.onViewChange(view));
  await drag(calendar, 'onConfirm');
  expect(visits[1]).toMatchObject({ from: '2026-12-20', ...saved });
  expect(calendar.props.appointments[1]?.startDate?.getDate()).toBe(20);
  expect(server.openDialogs).toEqual(['VisitsForm']);
  expect(onTransition).not.toHaveBeenCalled();
});

// A cancelled drag writes nothing. If the record cannot be read, no write is tried; if the write
// is refused, it was tried once. In the three cases the visit stays on the 17th, the question
// closes and the busy mark is gone.
test.each([
  { answer: 'onCancel', refused: undefined, errors: 0, writes: 0 },
  { answer: 'onConfirm', refused: 'GET record', errors: 1, writes: 0 },
  { answer: 'onConfirm', refused: 'PUT record', errors: 1, writes: 1 },
] as const)('after $answer with $refused refused, nothing has moved and the page is free', async (row) => {
  const { calendar, visits, server, onError, uiStore, formStore } = await drawWithAllGestures();
  if (row.refused) server.faults.refuse(row.refused, 'No');
  await drag(calendar, row.answer);
  expect([onError.mock.calls.length, server.requests('PUT record').length]).toEqual([row.errors, row.writes]);
  expect([visits[1]?.from, calendar.props.showConfirmation]).toEqual(['2026-12-17', false]);
  expect(uiStore.getValueForUIObject(formStore.dialog.id, constants.ui.GLOBAL_SDK_BUSY)).toBeFalsy();
  expect(server.openDialogs).toEqual(['VisitsForm']);
});
