/*
 * Checks which children of a form are visible, in which order, and under which tabs or panels.
 * Forms are declared for a sample server and drawn as a whole, and the assertions read headings,
 * notes and tabs from the screen. Most views carry a note that begins with "in" and ends with
 * their own name, so a list of names tells what is shown. Later tests use documents that choose
 * the children, and forms within forms.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { constants } from '@/core/constants';
import type { FormDialogStore } from '@/core/stores/dialogs/FormDialogStore';
import { documentOf, drawDialog, drawDocument } from '@test/drawing/drawDocument';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { action, details, field, form, stay } from '../../../sample-server/declare';
import sample from './FormLayoutNode.sample.json';
import type { FormControls } from './view/formControlsOf';

/**
 * Each letter becomes one details view, so 'ABC' gives three children whose notes read "in A", "in
 * B" and "in C".
 */
async function drawForm(layout: string, names: string) {
  const children = names
    .split('')
    .map((name) =>
      details({ name, title: name, fields: { note: field.text('Note') }, row: { id: name, note: `in ${name}` } }),
    );
  const drawn = await drawDialog(form({ name: 'Board', title: 'Board', layout, children }));
  return { ...drawn, formStore: drawn.formStore as FormDialogStore };
}

const headings = () => screen.queryAllByRole('heading').map(({ props }) => props.children as string);
/**
 * Cuts the three characters of "in " off each note, which turns "in Pump" into "Pump".
 */
const contents = () => screen.queryAllByText(/^in /).map(({ props }) => String(props.children).slice(3));

/**
 * Waits after the press, because the chosen view may still have to read its record.
 */
async function choose(name: string) {
  fireEvent.press(screen.getByRole('tab', { name }));
  await letAnswersArrive();
}

// Here panels lists the titles that appear as headings and shown lists the views whose content is
// visible. Five views in FOUR_BOX_SQUARE leave A to D under the form's own tab and give E a tab of
// its own. The name 'constructor' exists on every plain object, so it must not be found as a
// layout; two panels and tabs for the rest appear instead.
test.each([
  { layout: 'TABS', names: 'A', panels: '', shown: 'A', tabs: [] },
  { layout: 'TABS', names: 'ABC', panels: '', shown: 'A', tabs: ['A', 'B', 'C'] },
  { layout: 'H(V(1,2),1)', names: 'ABC', panels: 'ABC', shown: 'ABC', tabs: [] },
  { layout: 'H(2,V(*))', names: 'ABC', panels: 'ABC', shown: 'ABC', tabs: [] },
  { layout: 'H(2,2)', names: 'ABC', panels: 'ABC', shown: 'ABC', tabs: [] },
  { layout: 'FOUR_BOX_SQUARE', names: 'ABCDE', panels: 'ABCD', shown: 'ABCD', tabs: ['Board', 'E'] },
  { layout: 'SINGLE', names: 'AB', panels: 'AB', shown: 'AB', tabs: [] },
  { layout: 'constructor', names: 'ABCD', panels: 'AB', shown: 'AB', tabs: ['Board', 'C', 'D'] },
])('$layout with the views $names shows $shown and the tabs $tabs', async ({ layout, names, panels, shown, tabs }) => {
  await drawForm(layout, names);
  expect(headings().join('')).toBe(panels);
  expect(contents().join('')).toBe(shown);
  // The count rules out extra tabs and the loop below fails on a missing one, so together they fix
  // the exact set.
  expect(screen.queryAllByRole('tab')).toHaveLength(tabs.length);
  for (const name of tabs) screen.getByRole('tab', { name });
});

test('the form follows the tab: one beyond the layout is its single view, the first is none', async () => {
  const { formStore } = await drawForm('TOP_DOWN', 'ABCD');
  await choose('D');
  expect(contents()).toEqual(['D']);
  expect(formStore.currentSingleViewChildStore?.dialog.view.id).toBe('D');
  await choose('Board');
  expect(contents()).toEqual(['A', 'B']);
  expect(formStore.currentSingleViewChildStore).toBeNull();
});

test('the tab of an entry that is opened again shows first, and the user can leave it', async () => {
  const { formStore, drawAgain } = await drawForm('TOP_DOWN', 'ABCD');
  // The id is set after the first drawing, when the form shows A and B, so only the second drawing
  // can bring D to the front.
  formStore.dialog.openedChildId = formStore.lastChildStore!.dialog.id;
  await drawAgain();
  expect(contents()).toEqual(['D']);
  await choose('Board');
  expect(contents()).toEqual(['A', 'B']);
});

test('a remembered tab that no longer exists counts as the first', async () => {
  const { formStore, uiStore } = await drawForm('TABS', 'AB');
  await choose('B');
  // Two tabs have the indexes 0 and 1, so 5 points to none and the form falls back to A.
  act(() => uiStore.setValueForUIObject(formStore.dialog.id, constants.ui.ACTIVE_TAB_INDEX, 5));
  expect(contents()).toEqual(['A']);
  expect(formStore.currentSingleViewChildStore?.dialog.view.id).toBe('A');
});

test('a document chooses the layout, the order and the content of the children', async () => {
  await drawDocument(sample);
  screen.getByRole('tab', { name: 'Orders', selected: true });
  screen.getByText('The orders, in our own words');
  await choose('Order');
  screen.getByText('Gasket');
});

test('without panels the children show unframed, and one that the form lacks is left out', async () => {
  // The first entry names a view that the form does not have and the second names none. Both drop
  // out, and only the details remain.
  const children = [{ view: { id: 'Gone' } }, {}, { view: { id: 'SampleDetails' } }];
  await drawDocument(documentOf('SampleForm', { layout: { 'no-panel': true, 'quarl-children': children } }));
  screen.getByText('Gasket');
  expect(headings()).toEqual([]);
});

test('a view that the form holds twice shows two records, and each panel changes its own', async () => {
  const place = (title: string, city: string) =>
    details({ name: 'Place', title, fields: { city: field.text('City') }, row: { id: title, city } });
  // Both children share the name 'Place' and differ in title and record, so the name alone cannot
  // tell their stores apart.
  const children = [place('From', 'Hamburg'), place('To', 'Oslo')];
  await drawDialog(form({ name: 'Trip', title: 'Trip', layout: 'TOP_DOWN', children }));
  expect(headings()).toEqual(['From', 'To']);
  fireEvent.press(screen.getAllByRole('button', { name: 'Edit' })[1]!);
  await letAnswersArrive();
  fireEvent.changeText(screen.getByDisplayValue('Oslo'), 'Bergen');
  fireEvent.press(screen.getByRole('button', { name: 'Save' }));
  await letAnswersArrive();
  // The declared rows are read back here: the save must reach the second and leave the first as it
  // was.
  expect(children.map(({ row }) => row)).toMatchObject([{ city: 'Hamburg' }, { city: 'Bergen' }]);
});

// With nothing beside it, the inner form is the only child and its part's entries go to the page's
// menu. With Tank beside it, the inner form has a panel of its own, which carries them.
test.each([
  { beside: [], menuOf: 'page' },
  { beside: ['Tank'], menuOf: 'panel of the inner form' },
])(
  'a part of a form within a form, beside $beside, is expanded there and has its entries in the menu of the $menuOf',
  async ({ beside }) => {
    const part = (name: string) =>
      details({
        name,
        title: name,
        fields: { note: field.text('Note') },
        row: { id: name, note: `in ${name}` },
        actions: [action('ship', `Ship ${name}`, stay)],
      });
    const hall = form({ name: 'Hall', title: 'Hall', children: [part('Pump'), part('Valve')] });
    const { server, formStore, uiStore } = await drawDialog(
      form({ name: 'Plant', children: [hall, ...beside.map(part)] }),
    );
    const pump = formStore.firstChildStore!.childDialogStores[0]!;
    // With Tank present, the first button belongs to the panel of the inner form, so Pump's has
    // index 1; without it Pump's is the first.
    fireEvent.press(screen.getAllByRole('button', { name: 'Expand view' })[beside.length]!);
    expect(contents()).toEqual(['Pump', ...beside]);

    if (beside.length > 0) {
      fireEvent.press(screen.getAllByRole('button', { name: 'More actions' })[0]!);
      fireEvent.press(await screen.findByText('Ship Pump'));
    } else {
      // The page's menu is taken from the UI store, where it is kept under the id of the outer
      // form, and its first entry is called directly.
      const { menuItems, onMenuAction } = uiStore.getValueForUIObject<FormControls>(
        formStore.dialog.id,
        constants.ui.FORM_CONTROLS_PROPS,
      )!;
      act(() => onMenuAction(menuItems[0]!));
    }
    await letAnswersArrive();
    // The path must hold the id of Pump's dialog, which proves that the entry acts on the expanded
    // part and not on a form around it.
    expect(server.requests('POST actions/ship')[0]?.path).toContain(pump.dialog.id);

    fireEvent.press(screen.getAllByRole('button', { name: 'Collapse view' })[0]!);
    expect(contents()).toEqual(['Pump', 'Valve', ...beside]);
  },
);
