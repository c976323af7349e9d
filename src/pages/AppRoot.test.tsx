/*
 * Plays whole visits through the app's root component, against a server whose data the tests read
 * and whose answers they delay or lose. The first test walks through the app from its first start;
 * the others declare their own dialogs, add a launcher for them and log in before rendering. The
 * helpers wait for what they look for, so each step also proves that the page before it has
 * arrived. The later tests are about a form that is left too early: what the page beneath shows,
 * and what happens when the form is opened again.
 */
import { logIn, startApp } from '@test/app/startApp';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Alert, DeviceEventEmitter, Platform, View } from 'react-native';
import { ZoomableContainer } from '@/components/platform/zoom/ZoomableContainer';
import { rootStore } from '@/core/zucore';
import type { Picture } from '@/device/pictures/types';
import { pictureOf, pictures } from '@test/device/pictures';
import { meter } from '@test/fixtures/meterDialogs';
import { action, close, field, form, list, open } from '../../sample-server/declare';
import { AppRoot } from './AppRoot';

// This file runs once as iOS and once as Android.

jest.mock('expo-intent-launcher', () => ({}));

/**
 * Pages wait for the server, so the finders get ten seconds in place of the library's default of
 * one.
 */
const patience = { timeout: 10_000 };
const button = (name: string) => screen.findByRole('button', { name }, patience);
/**
 * Accepts several matches, where `findByText` would fail on more than one. `tap` then takes the
 * first.
 */
const sees = (text: string | RegExp) => screen.findAllByText(text, {}, patience);
const tap = async (text: string) => pressOn((await sees(text))[0]!);
const press = async (name: string) => pressOn(await button(name));
/**
 * The async `act` also flushes the promise callbacks that the press sets off at once. Slower
 * results are left to the next finder.
 */
const pressOn = (target: Parameters<typeof fireEvent.press>[0]) => act(async () => fireEvent.press(target));
const fill = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label, {}, patience), text);

/** A markup form is drawn once its width is known, which the test renderer never tells. */
function layOut() {
  const layout = { x: 0, y: 0, width: 400, height: 800 };
  // The query gives an empty list on a page without a markup form, so `edit` can call this for
  // either kind of page.
  for (const form of screen.UNSAFE_queryAllByType(ZoomableContainer))
    fireEvent(form.findByType(View), 'layout', { nativeEvent: { layout } });
}

async function goBack() {
  if (Platform.OS === 'android') await act(async () => DeviceEventEmitter.emit('hardwareBackPress'));
  else await press('Back');
}

/**
 * The form must be in edit mode before it gets its layout, hence the wait for "Save". The wait for
 * "Edit" at the end lets a test look at the server's data right afterwards.
 */
async function edit(label: string, text: string) {
  await press('Edit');
  await button('Save');
  layOut();
  await fill(label, text);
  await press('Save');
  await button('Edit');
}

test('a phone goes from its first start through a list, a record and a markup form to the exit', async () => {
  const server = await startApp();
  const alert = jest.spyOn(Alert, 'alert');
  render(<AppRoot />);

  await fill('Tenant ID', 'acme');
  await press('Save');
  await fill('User Id', 'ann');
  await fill('Password', 'Secret-1');
  await press('Login');

  await press('Work Orders');
  await tap('WO-1001');
  await edit('Title', 'Replace both seals');
  expect(server.acme.data.workOrders[0]).toMatchObject({ title: 'Replace both seals' });
  await goBack();
  // The untouched row proves that the list is back. Only then does the new title count as the
  // list's and not the record's.
  await sees('WO-1002');
  await sees('Replace both seals');
  await goBack();

  await button('Work Orders');
  await press('Menu');
  await press('Forms');
  await press('Test Report');
  await edit('Customer', 'Valley Power');
  expect(server.acme.data.testReport).toMatchObject({ customer: 'Valley Power' });
  await goBack();
  await button('Test Report');
  // The last dialog may close on the server after the page has changed, so this polls instead of
  // checking once.
  await waitFor(() => expect(server.openDialogs).toEqual([]), patience);

  if (Platform.OS === 'android') await goBack();
  else {
    await press('Menu');
    await press('Exit app');
  }
  // The third argument of `Alert.alert` holds the buttons. If "Exit" were missing, nothing would
  // be pressed and the wait for "Login" would fail.
  const exit = alert.mock.lastCall?.[2]?.find(({ text }) => text === 'Exit');
  await act(async () => exit?.onPress?.());
  await button('Login');
}, 120_000);

test('a screen that the system makes anew shows the same page, what was entered and the photo, until a logout', async () => {
  const server = await startApp();
  const fields = { name: field.text('Name'), photo: field.picture('Photo') };
  const dialog = meter({ mode: 'WRITE', fields });
  server.addLauncher('Visit', dialog);
  await logIn();
  render(<AppRoot />);
  await press('Visit');
  await fill('Name', 'Inlet, ');
  // The promise runs its executor at once, which puts `resolve` here. The photo therefore stays on
  // its way until the test calls `answer`.
  let answer = (_photo: Picture) => {};
  pictures.takePhoto.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  await press('Photo');
  await tap('Take Photo');

  // The screen goes while the photo is still pending, so the new screen has to take up both the
  // typed text and an answer that was asked for before it existed.
  screen.unmount();
  render(<AppRoot />);
  expect(await screen.findByLabelText('Name', {}, patience)).toHaveProp('value', 'Inlet, ');
  await act(async () => answer(pictureOf('REVG')));
  await fill('Name', 'Inlet, cracked');
  await press('Save');
  await button('Edit');
  expect(dialog.row).toMatchObject({ name: 'Inlet, cracked', photo: { bytes: Buffer.from('DEF') } });

  screen.unmount();
  await rootStore.sessionStore.logout();
  await logIn();
  render(<AppRoot />);
  // After the remount above, the form itself came back. After a logout the launcher must show
  // instead.
  await button('Visit');
}, 120_000);

test('whoever goes back on a dead line can still read the page beneath, which shows later what the save has done', async () => {
  const server = await startApp();
  // `job` is declared below, which works because `onSaved` runs only at a save. `void` makes it
  // return nothing, so the server's answer asks for no further step.
  const note = meter({ row: { id: 'N-1', note: '' }, mode: 'WRITE', onSaved: () => void (job.row.cost = 2) });
  const job = meter({
    row: { id: 'J-1', name: 'Pump', cost: 1 },
    actions: [action('write', 'Write note', () => open(note))],
  });
  server.addLauncher('Job', job);
  await logIn();
  render(<AppRoot />);
  await press('Job');
  await sees('Pump');
  await press('Menu');
  await tap('Write note');
  await fill('Note', 'Two hours');
  // The save takes effect and raises the cost to 2, but its answer does not arrive, so the app
  // cannot know how it went.
  server.faults.lose('PUT record');
  await press('Save');
  await press('Close');
  server.faults.isOffline = true;
  // Presses the last button of the next alert, as a user who confirms leaving would.
  jest.spyOn(Alert, 'alert').mockImplementationOnce((_title, _text, buttons) => buttons?.at(-1)?.onPress?.());
  await goBack();
  await sees('Error reading record');
  await sees('Pump');
  server.faults.clear();
  await press('Close');
  await press('Menu');
  await tap('Write note');
  await sees(/changed since your last try/);
  // The cost showed as 1.00 before the save, so 2.00 proves that the page beneath has been read
  // again.
  await sees('2.00');
  screen.unmount();
  // The store outlives the screen, so unmounting alone does not end the session.
  await rootStore.sessionStore.logout();
}, 120_000);

test('whoever leaves a form while it is being saved, and opens it again, sees first what the save has done', async () => {
  const server = await startApp();
  const job = meter({
    row: { id: 'J-1', name: 'Pump', cost: 1 },
    actions: [action('book', 'Book hours', () => open(hours))],
  });
  const onSaved = () => {
    job.row.cost = 2;
    // Unlike the note above, this save asks the app to close the form and to refresh.
    return { ...close(), refresh: true };
  };
  const hours = meter({ row: { id: 'H-1', note: '' }, mode: 'WRITE', onSaved });
  server.addLauncher('Job', job);
  await logIn();
  render(<AppRoot />);
  const book = async () => {
    await press('Menu');
    await tap('Book hours');
  };
  await press('Job');
  await sees('Pump');
  await book();
  await fill('Note', 'Two hours');
  const release = server.faults.hold('PUT record');
  await press('Save');
  // The form may be left only once the save has reached the server. Otherwise there would be no
  // pending save to come back to.
  await waitFor(() => expect(server.requests('PUT record')).toHaveLength(1), patience);
  await goBack();
  await sees('Pump');
  await book();
  release();
  await sees(/changed since your last try/);
  await sees('2.00');
  // The second tap on "Book hours" came while the save was pending. It ended in the message and
  // sent no action of its own.
  expect(server.requests('POST actions/book')).toHaveLength(1);
  screen.unmount();
  await rootStore.sessionStore.logout();
}, 120_000);

test.each([
  { request: 'PUT record', end: 'sees in the page beneath what the save has done' },
  { request: 'PUT record', end: 'keeps the page beneath on a line that has died since', isDead: true },
  { request: 'POST actions/send', end: 'sees in the page beneath what the action has done' },
])(
  'whoever leaves a form during its $request $end',
  async ({ request, isDead }) => {
    const server = await startApp();
    // It calls for no reload.
    const book = () => {
      job.row.cost = 2;
      lines.push({ id: 'L-2', text: 'Two hours' });
    };
    const send = () => {
      book();
      return close();
    };
    const actions = [action('send', 'Send', send)];
    const hours = meter({ row: { id: 'H-1', note: '' }, mode: 'WRITE', onSaved: book, actions });
    const job = meter({
      row: { id: 'J-1', name: 'Pump', cost: 1 },
      actions: [action('book', 'Book', () => open(hours))],
    });
    const lines = [{ id: 'L-1', text: 'Way there' }];
    // `rows` is a function, so each read of the list includes the line that `book` has added by
    // then.
    const children = [job, list({ name: 'Lines', fields: { text: field.text('Text') }, rows: () => lines })];
    server.addLauncher('Job', form({ name: 'Sheet', children }));
    await logIn();
    render(<AppRoot />);
    await press('Job');
    await sees('Pump');
    await press('More actions');
    await tap('Book');
    await fill('Note', 'Two hours');
    const release = server.faults.hold(request);
    // Both ways run `book` on the server: the save through `onSaved`, the action through `send`,
    // which also closes the form and has an alert to confirm first.
    if (request === 'PUT record') await press('Save');
    else {
      jest.spyOn(Alert, 'alert').mockImplementationOnce((_title, _text, buttons) => buttons?.at(-1)?.onPress?.());
      await press('Menu');
      await tap('Send');
    }
    await waitFor(() => expect(server.requests(request)).toHaveLength(1), patience);
    await goBack();
    // While the request is held, the page beneath still shows the old cost and the first line.
    await sees('1.00');
    await sees('Way there');
    // The reads must fail before `release`, because the reload follows the held answer. The high
    // count makes repeated tries fail too.
    if (isDead) for (const read of ['GET record', 'POST records']) server.faults.cut(read, { times: 99 });
    release();
    await sees(isDead ? 'Error reading record' : '2.00');
    await sees(isDead ? /trying to refresh/ : 'Two hours');
    // These two hold in each case: a reload that fails must leave the old content in place.
    await sees('Pump');
    await sees('Way there');
    screen.unmount();
    await rootStore.sessionStore.logout();
  },
  120_000,
);

test('whoever leaves a form while its photo is on its way is told so soon, and can go on with the next line', async () => {
  const server = await startApp();
  // Makes a new dialog for each opening, so the second line does not share the first one's pending
  // save.
  const lineForm = () => meter({ row: { id: 'H-1', note: '' }, mode: 'WRITE', onSaved: close });
  const actions = [action('add', 'Add line', () => open(lineForm()))];
  server.addLauncher('Job', meter({ row: { id: 'J-1', name: 'Pump' }, actions }));
  await logIn();
  render(<AppRoot />);
  const add = async () => {
    await press('Menu');
    await tap('Add line');
  };
  await press('Job');
  await sees('Pump');
  await add();
  await fill('Note', 'First');
  const release = server.faults.hold('PUT record');
  await press('Save');
  await waitFor(() => expect(server.requests('PUT record')).toHaveLength(1), patience);
  await goBack();
  await sees('Pump');
  await add();
  // The save is still held, so no answer can bring this message, only the end of the app's own
  // waiting. That is why it gets more time than `patience` gives.
  await screen.findByText(/still being saved/, {}, { timeout: 20_000 });
  await press('Close');
  await add();
  // The first save is still pending here, yet the new form already takes text.
  await fill('Note', 'Second');
  release();
  screen.unmount();
  await rootStore.sessionStore.logout();
}, 120_000);
