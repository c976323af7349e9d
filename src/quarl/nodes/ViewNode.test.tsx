/*
 * Checks how views of a page keep their data fresh, against a sample server whose requests can be
 * held, delayed or refused. Time is under the control of the test: `pass` moves the clock on, so
 * the refresh timer of one second ticks exactly when a test says so. Most checks count the
 * requests in the server's log or look at the errors told. The later groups cover details views,
 * the menu entries that must reach the right record, list views and the menu that a form
 * publishes.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { constants } from '@/core/constants';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { FormDialogStore } from '@/core/stores/dialogs/FormDialogStore';
import { Layer } from '@/device/layers/Layer';
import { openLayers } from '@/device/layers/openLayers';
import { performMenuEntry } from '@/quarl/controllers/performMenuEntry';
import { after } from '@test/drawing/after';
import { documentOf, drawDialog, drawDocument } from '@test/drawing/drawDocument';
import { press } from '@test/drawing/press';
import { shownTexts } from '@test/drawing/shownTexts';
import { controlClock } from '@test/time/controlClock';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { action, details, field, formOf, refresh, stay } from '../../../sample-server/declare';
import { sampleDialogOf } from '../../../sample-server/tenant/sampleDialogOf';
import chart from './GraphNode.sample.json';
import shipping from './ListNode.sample.json';
import property from './PropertyNode.sample.json';
import type { FormControls } from './view/formControlsOf';

const pass = controlClock();
/**
 * Patterns by which the server's log and its faults pick out requests: one for reading a single
 * record, one for querying a list.
 */
const [READ, QUERY] = ['GET record', 'POST records'];
/**
 * Shows nothing but the number of records, so a list view can be checked by a single text.
 */
const list = documentOf('SampleList', { text: { children: { ref: { expr: '$count($records)' } } } });
/**
 * The `view` given here takes the place of the one the sample dialog may have, and makes the timer
 * tick every 1000 milliseconds.
 */
const drawWithTimer = (document: object) =>
  drawDialog({ ...sampleDialogOf(document), view: { refreshTimerInMillis: 1000 } });

test.each([
  { what: 'record, which stays on show,', document: property, request: READ, type: 'SOFT' },
  { what: 'list', document: list, request: QUERY, type: 'HARD' },
])('when the timer cannot read a $what again, the failure is $type, and told once', async (row) => {
  const { server, onError } = await drawWithTimer(row.document);
  // Refuses one request and lets the timer make it. The plain `pass(1000)` further down succeeds
  // because the refusal has been used up by then.
  const fail = async () => {
    server.faults.refuse(row.request, 'Busy');
    await pass(1000);
  };
  await fail();
  await fail();
  expect(onError.mock.calls).toMatchObject([[{ type: row.type }]]);
  // A read that succeeds ends the run of failures, so the next failure is news again and makes the
  // second call.
  await pass(1000);
  await fail();
  expect(onError).toHaveBeenCalledTimes(2);
});

test.each([
  { reader: 'the timer', begin: () => pass(1000), told: [] },
  { reader: 'an action', begin: (form: DialogStore) => after(() => form.setAllIsRefreshNeeded(true)), told: ['SOFT'] },
])('a read for $reader that fails after the next has succeeded takes no page away', async ({ begin, told }) => {
  const { server, formStore, onError } = await drawWithTimer(property);
  // Only the next read is held. The one after it gets through, and the held one is then cut off,
  // which gives the statuses 200, cut, 200. The late failure must not undo the newer answer; it is
  // told only if an action had asked for the read.
  const end = server.faults.hold(READ);
  await begin(formStore);
  await pass(1000);
  end('beforeActing');
  await pass(0);
  expect(server.requests(READ).map(({ status }) => status)).toEqual([200, 'cut', 200]);
  expect(onError.mock.calls.map(([{ type }]) => type)).toEqual(told);
});

test('on a slow line the timer leaves room for what the user asks for', async () => {
  const { server } = await drawWithTimer(property);
  const answer = server.faults.hold(READ, { times: 5 });
  const reads = () => server.requests(READ).length;
  const before = reads();
  for (let tick = 0; tick < 5; tick++) await pass(1000);
  // Five ticks with no answer start two reads and no more. Once these are answered the timer may
  // read again, which makes three.
  expect(reads() - before).toBe(2);
  answer();
  await pass(0);
  await pass(1000);
  expect(reads() - before).toBe(3);
});

test('a list shows what an action has done also on a line slower than the timer', async () => {
  const { server } = await drawWithTimer(shipping);
  // Each answer takes 1500 milliseconds while the timer ticks every 1000, so a newer read has
  // begun before the older one is answered. If every answer were dropped for that reason,
  // "Shipped" would never appear.
  server.faults.delay(QUERY, 1500, { times: 9 });
  await after(() => fireEvent.press(screen.getAllByText('Ship')[1]!));
  for (let tick = 0; tick < 4; tick++) await pass(1000);
  expect(shownTexts()).toContain('Shipped');
});

test('a chart stays on show after an action, though an older read for the timer still hangs', async () => {
  const { server, formStore } = await drawWithTimer(chart);
  const release = server.faults.hold(QUERY);
  await pass(1000);
  await after(() => formStore.setAllIsRefreshNeeded(true));
  // The three queries are the first one, the timer's, which still hangs, and the one for the
  // action. The chart must not fall back to its loading text on account of the hanging one.
  expect(server.requests(QUERY)).toHaveLength(3);
  expect(screen.queryByText('Loading list...')).toBeNull();
  await after(release);
});

describe('a details view', () => {
  test('shows nothing until its record has been read, which it does once', async () => {
    let release = () => {};
    // The hold is set up by the callback of `drawDocument`, early enough to catch the first read.
    const { server } = await drawDocument(property, ({ faults }) => (release = faults.hold(READ)));
    expect(shownTexts()).toEqual([]);
    release();
    await letAnswersArrive();
    expect(shownTexts()).toContain('Gasket');
    expect(server.requests(READ)).toHaveLength(1);
  });

  test('reports a failed first read as a hard error, and does not try on and on', async () => {
    const { server, onError } = await drawDocument(property, ({ faults }) => faults.refuse(READ, 'Gone'));
    expect(onError.mock.calls).toMatchObject([[{ title: 'Error reading record', type: 'HARD' }]]);
    expect(server.requests(READ)).toHaveLength(1);
  });

  test('keeps what was typed through a read, and through one that fails', async () => {
    const { server, formStore, onError } = await drawDocument(property);
    await press('Edit');
    fireEvent.changeText(screen.getByDisplayValue('Gasket'), 'Flange');
    const readAgain = async () => {
      // Asks for a read as an action would. The server still says Gasket, so a read that overwrote
      // the edited field would lose Flange.
      act(() => formStore.setAllIsRefreshNeeded(true));
      await letAnswersArrive();
    };
    await readAgain();
    server.faults.refuse(READ, 'Busy');
    await readAgain();
    expect(onError.mock.calls).toMatchObject([[{ title: 'Error reading record', type: 'SOFT' }]]);
    expect(shownTexts()).toContain('Flange');
  });

  test('reads on the timer of its form, but not in write mode or after it has gone', async () => {
    const { server } = await drawWithTimer(property);
    const readsIn = async (millis: number) => {
      const before = server.requests(READ).length;
      await pass(millis);
      return server.requests(READ).length - before;
    };
    expect(await readsIn(1000)).toBe(1);
    await press('Edit');
    // Five ticks of the timer go by without a read, as a record being edited is not to be replaced
    // underneath the user.
    expect(await readsIn(5000)).toBe(0);
    await press('Cancel');
    expect(await readsIn(1000)).toBe(1);
    screen.unmount();
    expect(await readsIn(5000)).toBe(0);
  });

  describe('whose record the server may replace', () => {
    const openMenu = () => fireEvent.press(screen.getByRole('button', { name: 'More actions' }));

    // The server answers each read from `job`, so giving that object another id makes the next
    // read bring another record. The entry Next does this itself and then asks for a refresh.
    // Finish belongs to the details view and Archive to the form around it. `finished` lists the
    // bodies sent by Finish, whose pending writes name the record that was reached.
    async function drawMyJob() {
      const job = { id: 'J-1', name: 'Pump' };
      const actions = [action('finish', 'Finish', stay), action('next', 'Next', () => ((job.id = 'J-2'), refresh()))];
      const myJob = details({ name: 'MyJob', fields: { name: field.text('Name') }, row: job, actions });
      const quarlDocument = documentOf('MyJob', { panel: { children: [] } }) as never;
      const drawn = await drawDialog({
        ...formOf({ ...myJob, view: { quarlDocument } }),
        view: { refreshTimerInMillis: 1000 },
        actions: [action('archive', 'Archive', stay)],
      });
      const { server } = drawn;
      const finished = () => server.requests('POST actions/finish').map(({ body }) => body);
      return { ...drawn, job, finished };
    }

    test('an entry chosen from its menu reaches the record that was there when the menu opened', async () => {
      const { job, finished } = await drawMyJob();
      openMenu();
      job.id = 'J-2';
      // The timer's tick falls while the menu is open. Finish must still name J-1, the record the
      // user was looking at, and only with the menu gone may J-2 come in.
      await pass(1000);
      await press('Finish');
      expect(finished()).toMatchObject([{ pendingWrites: { id: 'J-1' } }]);
      await pass(1000);
      openMenu();
      await press('Finish');
      expect(finished().at(-1)).toMatchObject({ pendingWrites: { id: 'J-2' } });
    });

    test.each([
      {
        asked: 'the timer',
        async ask(job: { id: string }) {
          job.id = 'J-2';
          await pass(1000);
        },
      },
      {
        asked: 'an action before it',
        // Needs no `job`, because the entry Next changes the id on the server.
        async ask() {
          openMenu();
          await press('Next');
        },
      },
    ])('an entry reaches no record that $asked was bringing when the menu opened', async ({ ask }) => {
      const { job, server, finished } = await drawMyJob();
      // Holds the read that brings J-2 until the menu is open. When the answer is let through, the
      // open menu belongs to a record that is on its way out, so its Finish sends nothing. Opened
      // once more, the menu belongs to J-2 and the entry works.
      const release = server.faults.hold(READ);
      await ask(job);
      openMenu();
      release();
      await pass(500);
      await press('Finish');
      expect(finished()).toEqual([]);
      openMenu();
      await press('Finish');
      expect(finished()).toMatchObject([{ pendingWrites: { id: 'J-2' } }]);
    });

    test('nor does an entry of the form around it', async () => {
      const { job, server, formStore, page } = await drawMyJob();
      const release = server.faults.hold(READ);
      job.id = 'J-2';
      await pass(1000);
      openMenu();
      release();
      await pass(500);
      // Performs the entry directly on the form's store, because the open menu is that of the
      // details view inside.
      const archive = () => performMenuEntry({ ...page, dialogStore: formStore }, { id: 'archive' });
      await after(archive);
      expect(server.requests('POST actions/archive')).toEqual([]);
      // Closing the menu's layer is what lets the form's entry through: the same call sends
      // nothing before it and one request after it.
      act(() => void openLayers.closeTop());
      await after(archive);
      expect(server.requests('POST actions/archive')).toHaveLength(1);
    });

    test('the menu of a 3D view beside it may stay open, and holds up neither the timer nor an action', async () => {
      const { job, store, page, finished } = await drawMyJob();
      // A layer that is open but is not one of the page's menus. The timer's read must go on
      // beneath it, as the id J-2 sent by Finish shows.
      render(<Layer isOpen />);
      job.id = 'J-2';
      await pass(1000);
      await after(() => performMenuEntry({ ...page, dialogStore: store }, { id: 'finish' }));
      expect(finished()).toMatchObject([{ pendingWrites: { id: 'J-2' } }]);
    });
  });
});

describe('a list view', () => {
  test('queries once, then on demand and on the timer, but not while something is being drawn', async () => {
    const { server, store, uiStore } = await drawWithTimer(list);
    expect(shownTexts()).toEqual(['2']);
    expect(server.requests(QUERY)).toHaveLength(1);
    act(() => store.setIsRefreshNeeded(true));
    await letAnswersArrive();
    expect(server.requests(QUERY)).toHaveLength(2);
    await pass(1000);
    expect(server.requests(QUERY)).toHaveLength(3);
    // Raises the count of things being drawn, which keeps the timer from querying until the count
    // is lowered again. The tick in between is skipped and not made up for: the next one brings a
    // single query.
    act(() => uiStore.countDrawings(1));
    await pass(1000);
    expect(server.requests(QUERY)).toHaveLength(3);
    act(() => uiStore.countDrawings(-1));
    await pass(1000);
    expect(server.requests(QUERY)).toHaveLength(4);
  });

  test('does not start anew when its form gets another document', async () => {
    const { server, formStore } = await drawDocument(list);
    // The new document is set on the form, while the list view inside keeps its store and
    // therefore needs no second query.
    act(() => formStore.setQuarlDocument(documentOf('SampleListForm', { layout: {} })));
    await letAnswersArrive();
    expect(server.requests(QUERY)).toHaveLength(1);
  });

  test('that goes during its first query follows the store no longer', async () => {
    let release = () => {};
    const { server, store } = await drawDocument(list, ({ faults }) => (release = faults.hold(QUERY)));
    // The view goes while its query is still held, so whatever it would set up after the answer
    // has to be left undone. If it still followed the store, the flag set below would cause a
    // second query.
    screen.unmount();
    release();
    await letAnswersArrive();
    store.setIsRefreshNeeded(true);
    await letAnswersArrive();
    expect(server.requests(QUERY)).toHaveLength(1);
  });
});

describe('a form', () => {
  // The form publishes its controls in the UI store under the id of its dialog. `controls` looks
  // them up anew at each call, so a test sees the menu as it is after a change.
  async function drawForm(document: object) {
    const drawn = await drawDocument(document);
    const controls = () =>
      drawn.uiStore.getValueForUIObject<FormControls>(drawn.formStore.dialog.id, constants.ui.FORM_CONTROLS_PROPS)!;
    return { ...drawn, controls, menu: () => controls().menuItems.map(({ menuText }) => menuText) };
  }

  test("publishes its own menu and its single child's, and performs each entry on its owner", async () => {
    const { server, store, controls, menu } = await drawForm(property);
    expect(menu()).toEqual(['Form Options', 'Archive', 'Details Options', 'Ship']);
    // Entry 3 is Ship, from the child's part of the menu. The path of the request has to carry the
    // child's dialog id and not that of the form.
    act(() => controls().onMenuAction(controls().menuItems[3]!));
    await letAnswersArrive();
    expect(server.requests('POST actions/*')[0]?.path).toContain(`${store.dialog.id}/actions/ship`);
  });

  test('with several children adds the menu of the one that is expanded', async () => {
    const { formStore, menu } = await drawForm(documentOf('SampleForm'));
    // With no child expanded there is only the form's own menu, which stands without a heading.
    // The headings come in once a second menu is added.
    expect(menu()).toEqual(['Archive']);
    act(() => (formStore as FormDialogStore).setExpandedDialogId(formStore.childDialogStores[1]!.dialog.id));
    expect(menu()).toEqual(['Form Options', 'Archive', 'List Options', 'Ship']);
  });
});
