/*
 * Drives the document editor through a drawn page and a sample server. `openEditor` draws a
 * details view with the row "Main inlet" and opens the editor on it; the tests then type, press
 * buttons and look at the screen, the server's log and `onError`. While "Main inlet" is on the
 * screen, the view's own drawing is still in place.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { pageController } from '@/quarl/controllers/pageController';
import { documentOf, drawDialog } from '@test/drawing/drawDocument';
import { press } from '@test/drawing/press';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { details, field } from '../../../sample-server/declare';

/**
 * A document that replaces the content of the view "Meter" with one text, so finding that text on
 * the screen shows that the document was applied.
 */
const saying = (text: string) => ({
  quarl: { children: [{ view: { id: 'Meter', children: [{ text: { children: text } }] } }] },
});
const textField = () => screen.getByLabelText('Document text');

/** The server also keeps the document "night", which was stored after the view had opened. */
async function openEditor() {
  const meter = details({
    name: 'Meter',
    fields: { name: field.text('Name') },
    row: { id: 'M-1', name: 'Main inlet' },
  });
  const opened = await drawDialog(meter, ({ acme }) =>
    acme.documents.set('Meter', new Map([['night', saying('Dark')]])),
  );
  // The details view is a child of the page's form, so the editor opens on the child's store and
  // not on the root's.
  const dialogStore = opened.formStore.childDialogStores[0]!;
  await act(() => pageController.performShowQuarlEditor({ ...opened.page, dialogStore }));
  return opened;
}

function enter(name: string, text: string) {
  fireEvent.changeText(screen.getByLabelText('Document name'), name);
  fireEvent.changeText(textField(), text);
}

// The first case has valid JSON, so the missing name stops it; the second has a name but text that
// does not parse. The third shows that a test run needs no name: with both fields empty, the
// message is about JSON.
test.each([
  { button: 'Save And Apply', name: '', text: '{}', told: 'Document Name Cannot Be Empty' },
  { button: 'Save And Apply', name: 'day', text: '{ quarl', told: /JSON/ },
  { button: 'Test Quarl', name: '', text: '', told: /JSON/ },
])('$button with the name "$name" and the text "$text" changes nothing', async ({ button, name, text, told }) => {
  const { server } = await openEditor();
  // Opening the page fills the log. Once emptied here, it must stay empty, which proves that the
  // refusal happened before any request.
  server.log.length = 0;
  enter(name, text);
  await press(button);
  expect(screen.getByText(told)).toBeTruthy();
  expect(screen.getByText('Main inlet')).toBeTruthy();
  expect(server.log).toEqual([]);
});

// Saving an empty text under a stored name deletes that document, which is why the second case
// expects `deleteQuarl`. The third presses the entry "night" while other text is in the field.
test.each([
  { request: 'POST createQuarl', name: 'day', text: '{}', button: 'Save And Apply', title: 'Save Failed' },
  {
    request: 'POST deleteQuarl',
    name: 'night',
    text: '',
    button: 'Save And Apply',
    title: 'Failed To Delete Document',
  },
  { request: 'POST getQuarl', name: 'day', text: '{}', button: 'night', title: 'Failed To Load Quarl Document' },
] as const)('a refused $request is reported, and the text stays', async ({ request, name, text, button, title }) => {
  const { server, page } = await openEditor();
  server.faults.refuse(request, 'Not now');
  enter(name, text);
  await press(button);
  expect(page.onError).toHaveBeenCalledWith(expect.objectContaining({ title }));
  expect(textField().props.value).toBe(text);
  expect(screen.getByText('Main inlet')).toBeTruthy();
});

test('a double press stores the document once', async () => {
  const { server, page } = await openEditor();
  enter('day', JSON.stringify(saying('Bright')));
  // Fired without waiting for an answer, so the second press comes while the first save is still
  // under way.
  fireEvent.press(screen.getByText('Save And Apply'));
  await press('Save And Apply');
  expect(server.requests('POST createQuarl')).toHaveLength(1);
  expect(page.onError).not.toHaveBeenCalled();
});

test('a chosen document is loaded and shown, and stays when the editor closes', async () => {
  await openEditor();
  await press('night');
  // A loaded document is shown as JSON indented by two spaces, not in the compact form.
  expect(textField().props.value).toBe(JSON.stringify(saying('Dark'), null, 2));
  await press('Close');
  expect(screen.queryByText('Test Quarl')).toBeNull();
  expect(screen.getByText('Dark')).toBeTruthy();
});

test('each dialog of the page keeps its own text', async () => {
  await openEditor();
  // This text is not valid JSON, so it can come back later just because it is kept as typed.
  enter('day', 'half done');
  await press('MeterForm');
  expect(textField().props.value).toContain('"MeterForm"');
  fireEvent.press(screen.getByRole('radio', { name: 'Meter' }));
  await letAnswersArrive();
  expect(textField().props.value).toBe('half done');
});

test('"Restore" brings the page back after a node has failed while drawing', async () => {
  // React logs errors thrown while drawing, and this failure is intended.
  jest.spyOn(console, 'error').mockImplementation();
  await openEditor();
  // The document is valid JSON and passes the editor's check. The unfinished expression '1 +'
  // fails later, when the node is drawn.
  enter('', JSON.stringify(documentOf('Meter', { when: { assert: { expr: '1 +' }, children: [] } })));
  await press('Test Quarl');
  expect(screen.getByText(/Quarl render failed with:/)).toBeTruthy();
  await press('Restore');
  expect(screen.getByText('Main inlet')).toBeTruthy();
});
