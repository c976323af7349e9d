/*
 * Tests the product's pages, the photo chooser, the footer and the store list against a sample
 * server. Most tests declare a form, draw it or open its store, act through the screen and then
 * compare the shown texts, the store's edits or the requests that reached the server. Timing is
 * part of several cases: an answer or a photo is held back, something happens meanwhile, and only
 * then is it released. The small builders at the top keep the names of forms and children in the
 * pattern that the pages look for.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';
import { dialogComponentFactory, type ListDialogStore, quarlProvider } from '@/core/zucore';
import { alert } from '@/device/alert';
import { openDialog } from '@test/app/openDialog';
import { pictureOf, pictures } from '@test/device/pictures';
import { after } from '@test/drawing/after';
import { drawDialog } from '@test/drawing/drawDocument';
import { press } from '@test/drawing/press';
import { shownTexts } from '@test/drawing/shownTexts';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { details, type Details, field, form, type List, list, type Row } from '../../../sample-server/declare';
import { ObservationImagePicker } from './observations/ObservationImagePicker';
import { DialogStoreList } from './shared/DialogStoreList';
import { TabbedFooter } from './workPackages/TabbedFooter';

// Undoes the spy on alert.show, so that calls from one case are not counted in the next.
afterEach(() => jest.restoreAllMocks());

/**
 * Adds the suffix of the form, so 'Tag_Details' becomes 'Tag_Details_FORM', while the children
 * keep the names they are given.
 */
const formNamed = (name: string, ...children: (Details | List)[]) => form({ name: `${name}_FORM`, children });
const named = (name: string, row: Row = { id: '1', Name: 'P-104' }) =>
  details({ name, fields: { Name: field.text('Name') }, row });
/**
 * Serves both to hold the reads of records back and to count them.
 */
const reads = 'GET record';

// Aliases must match exactly, and 'constructor' would be found in a plain object used as a table.
// Both forms have to fall through to the very component that the generic provider gives.
test.each(['tag_details', 'constructor'])('a form with the alias %s gets the generic page', async (alias) => {
  const { formStore } = await openDialog(form({ name: alias, children: [named('Tag_Details_Properties')] }));
  const { dialog } = formStore;
  expect(dialogComponentFactory.getDialogPageComponent(dialog)).toBe(quarlProvider.provideDialogPageComponent(dialog));
});

// The form has a details child but no list. The error is expected once, and nothing may be drawn
// beside it.
test('a form without the child that its page needs is a hard error', async () => {
  const { onError } = await drawDialog(formNamed('Workpackage_Tags', named('Workpackage_Tags_Properties')));
  expect(onError.mock.calls).toMatchObject([[{ title: 'Error reading record', type: 'HARD' }]]);
  expect(shownTexts()).toEqual([]);
});

// The child 'Other' stands first on purpose: a page that took the first details child would show
// its name in place of P-104.
test("a tag's page finds its child by alias, keeps the labels of what is missing, and follows a refresh", async () => {
  const row = { id: '1', Name: 'P-104' };
  let release = () => {};
  // The hold is set in the callback, before the page sends its first read. Otherwise the answer
  // could arrive before the loading labels are checked.
  const { server, formStore } = await drawDialog(
    formNamed('Tag_Details', named('Other', { id: '2', Name: 'Other' }), named('Tag_Details_Properties', row)),
    ({ faults }) => void (release = faults.hold(reads)),
  );
  expect(screen.getAllByText('loading...')).toHaveLength(13);
  await after(release);
  expect(shownTexts().slice(0, 4)).toEqual(['Name:', 'P-104', 'Description:', 'Area:']);

  // The server was given this very object as its row, so changing it in place changes the answer
  // to the next read.
  row.Name = 'P-105';
  await after(() => formStore.setAllIsRefreshNeeded(true));
  expect(screen.getByText('P-105')).toBeTruthy();
  screen.unmount();
  await after(() => formStore.setAllIsRefreshNeeded(true));
  // One read for the first drawing and one for the refresh to P-105. A third would mean that the
  // page still listens after it was unmounted.
  expect(server.requests(reads)).toHaveLength(2);
});

test.each([
  formNamed('Workpackage_General', list({ name: 'Workpackage_General', fields: {}, rows: () => [{ id: '1' }] })),
  formNamed('Tag_Details', named('Tag_Details_Properties')),
  formNamed('MobileComment_CommentNotAvailable', named('MobileComment_CommentNotAvailable')),
  formNamed('Tag_CreateComment', named('Tag_CreateComment')),
])("no text of a page is left in the platform's colour, which a dark theme would hide ($name)", async (page) => {
  await drawDialog(page);
  // Keeps the elements that hold a plain string. Those with nested or several children are left
  // out.
  const texts = screen.UNSAFE_getAllByType(Text).filter(({ props }) => typeof props.children === 'string');
  // Without this check a page that draws no text would pass, since the loop below would have
  // nothing to test.
  expect(texts.length).toBeGreaterThan(0);
  for (const { props } of texts) expect(StyleSheet.flatten(props.style)).toHaveProperty('color');
});

/**
 * Starts in write mode with a title already filled in and a null description, so tests can tell
 * values that were loaded from values that were typed.
 */
const newObservation = () =>
  formNamed(
    'Tag_CreateComment',
    details({
      name: 'Tag_CreateComment',
      mode: 'WRITE',
      fields: { P_NAME: field.text(), P_DESCRIPTION: field.textBlock(), P_IMAGE: field.picture() },
      row: { id: 'null', P_NAME: 'Proposed', P_DESCRIPTION: null },
    }),
  );

// The trailing blank in 'Since ' matters: if it were trimmed at each change, the user could not
// type a second word.
test('what the store hands to the fields of an observation is no edit, and what is typed keeps its blank', async () => {
  const { store } = await drawDialog(newObservation());
  expect(screen.getByLabelText('Title').props.value).toBe('Proposed');
  expect(store.hasUnsavedChanges).toBe(false);

  await after(() => fireEvent.changeText(screen.getByLabelText('Details'), 'Since '));
  expect(screen.getByLabelText('Details').props.value).toBe('Since ');
  expect(store.edits).toMatchObject([{ name: 'P_DESCRIPTION', value: 'Since ' }]);
});

// The save puts the details out of write mode while the form stays on screen. The locks and the
// missing button all follow from that one state.
test('a saved observation whose form stays open cannot be changed or saved again', async () => {
  const { server } = await drawDialog(newObservation());
  await after(() => fireEvent.changeText(screen.getByLabelText('Title'), 'Leak'));
  await press('Save');
  expect(server.requests('PUT record')).toHaveLength(1);
  expect(screen.getByLabelText('Title')).toHaveProp('editable', false);
  expect(screen.getByRole('button', { name: 'Upload Image' })).toBeDisabled();
  expect(screen.queryByText('Save')).toBeNull();
});

test('a photo that is still being read when an observation is cancelled stays out of it', async () => {
  const { store } = await drawDialog(newObservation());
  let deliver = (_picture: ReturnType<typeof pictureOf>) => {};
  // The promise's executor runs at once, so deliver is already the real resolver when the photo is
  // requested. The camera then stays busy until the test calls it.
  pictures.takePhoto.mockReturnValueOnce(new Promise((resolve) => (deliver = resolve)));
  await after(() => fireEvent.press(screen.getByRole('button', { name: 'Upload Image' })));
  await press('Take Photo');
  await press('Cancel');
  // The photo arrives only now, after the cancel. The store must stay in read mode without an
  // edit.
  await after(() => deliver(pictureOf('BBBB', 'image/jpeg')));
  expect([store.dialog.isReadMode, store.edits]).toEqual([true, []]);
});

describe('the photo chooser', () => {
  const photo = { uri: 'data:image/jpeg;base64,AAAA' };

  // Opens the menu by a tap on the photo and presses one entry. The last check holds only if the
  // busy flag has been cleared, whatever the entry did.
  async function choose(entry: string, props: Parameters<typeof ObservationImagePicker>[0]) {
    render(<ObservationImagePicker {...props} />);
    await after(() => fireEvent.press(screen.getByRole('button', { name: 'Image' })));
    await press(entry);
    // The spinner has given way again.
    expect(screen.getByRole('button', { name: 'Image' })).toBeTruthy();
  }

  // Each case names only what it expects to happen: callbacks left out must not be called, and
  // without told no message may appear. An import without an answer stands for a user who picked
  // nothing.
  test.each([
    { entry: 'Import Image', answer: pictureOf('BBBB', 'image/png'), changed: [['BBBB', 'image/png']] },
    { entry: 'Import Image' },
    { entry: 'Import Image', answer: new Error('No access'), told: /failed to get image/ },
    { entry: 'Delete', imageSrc: photo, changed: [[undefined, 'image/jpeg']] },
    { entry: 'Delete', told: /no image to delete/ },
    { entry: 'Annotate Image', imageSrc: photo, annotated: [[photo]] },
    { entry: 'Annotate Image', told: /take an image to annotate/ },
  ])('$entry with $imageSrc and $answer', async ({ entry, imageSrc, answer, changed = [], annotated = [], told }) => {
    const [onChangedImage, onAnnotateImage] = [jest.fn(), jest.fn()];
    const show = jest.spyOn(alert, 'show').mockResolvedValue();
    // An Error in the table becomes a rejected promise, which leads pick into its catch. Other
    // answers, undefined among them, resolve.
    pictures.pickFromLibrary.mockImplementation(async () =>
      answer instanceof Error ? Promise.reject(answer) : answer,
    );
    await choose(entry, { imageSrc, onChangedImage, onAnnotateImage });
    expect([onChangedImage.mock.calls, onAnnotateImage.mock.calls]).toEqual([changed, annotated]);
    // The message is the second argument of alert.show, after the title.
    expect(show.mock.calls.map(([, message]) => message)).toEqual(told ? [expect.stringMatching(told)] : []);
  });

  // Zero has to stay zero and not fall back to the default of 100. The sign of -40 is dropped, and
  // 250 percent is cut to 1.
  test.each([
    [0, 0],
    [-40, 0.4],
    [250, 1],
  ])('a quality of %d percent asks the camera for %d', async (captureJpegCompressionQuality, quality) => {
    await choose('Take Photo', { captureJpegCompressionQuality });
    expect(pictures.takePhoto).toHaveBeenLastCalledWith({ maxWidth: 500, maxHeight: 500, quality });
  });
});

// Favorites is passed first but drawn second, so the order comes from the footer and not from its
// props.
test('the footer has the tabs that have an action, in its own order', async () => {
  const onAction = jest.fn();
  render(<TabbedFooter favoritesId="star" tagsId="" documentsId={null} searchId="#search" onAction={onAction} />);
  expect(shownTexts()).toEqual(['Search', 'Favorites']);
  await press('Favorites');
  expect(onAction.mock.calls).toEqual([[{ actionId: 'star' }]]);
});

describe('a list without rows of its own', () => {
  // Sizes are decimals, so 2 is shown as '2.00' and 1.5 as '1.50'.
  const valves = list({
    name: 'Valves',
    fields: { name: field.text('Name'), size: field.decimal('Size') },
    rows: () => [
      { id: 'a', name: 'Inlet', size: 2 },
      { id: 'b', name: 'Outlet', size: 1.5 },
    ],
  });

  // Both rows are pressed long, one after the other. With 'single' the second press replaces the
  // first, which leaves 'b'; with 'multi' both stay. Disabled taps win over the selection type.
  test.each([
    { selectionType: 'none', selected: [] },
    { selectionType: 'single', selected: ['b'] },
    { selectionType: 'multi', selected: ['a', 'b'] },
    { selectionType: 'multi', xStyle: { disableItemTaps: true }, selected: [] },
  ] as const)('selects $selected with $selectionType and $xStyle', async ({ selected, ...props }) => {
    const { store, page } = await openDialog<ListDialogStore>(valves);
    const onLongPress = jest.fn();
    render(<DialogStoreList {...page} {...props} onLongPress={onLongPress} />);
    await letAnswersArrive();
    expect(shownTexts()).toEqual(['Inlet', '2.00', 'Outlet', '1.50']);
    for (const text of ['Inlet', 'Outlet']) await after(() => fireEvent(screen.getByText(text), 'longPress'));
    expect(Object.keys(store.selectedRecords)).toEqual(selected);
    // The handler hears of both presses even when nothing can be selected. Only the case with
    // disabled taps keeps it silent.
    expect(onLongPress).toHaveBeenCalledTimes('xStyle' in props ? 0 : 2);
  });

  test('leaves nothing behind when it goes during its first query', async () => {
    const { server, store, page } = await openDialog<ListDialogStore>(valves);
    // Held before the render, so that the list is unmounted while its first query is still open.
    const release = server.faults.hold('POST records');
    render(<DialogStoreList {...page} />);
    screen.unmount();
    await after(release);
    // A list that still listened to its store would answer this flag with a second query.
    await after(() => store.setIsRefreshNeeded(true));
    expect(server.requests('POST records')).toHaveLength(1);
  });
});
