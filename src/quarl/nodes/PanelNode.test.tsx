/*
 * Draws panels from sample documents and checks their title, their menu and the change to another
 * view. The tests go through the drawn controls where there are any: a press on "More actions"
 * opens the menu, and the text of the answer shows that the action reached the right dialog. The
 * last test calls the panel's props directly.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { PanelProps } from '@/quarl/platform/PanelProps';
import { documentOf, drawDialog, drawDocument } from '@test/drawing/drawDocument';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { details, field } from '../../../sample-server/declare';
import sample from './PanelNode.sample.json';

test('a panel shows the title of its dialog, and its menu acts on that dialog', async () => {
  await drawDocument(sample);
  screen.getByRole('heading', { name: 'Order' });
  fireEvent.press(screen.getByRole('button', { name: 'More actions' }));
  fireEvent.press(await screen.findByText('Ship'));
  await screen.findByText(/Shipped/);
});

test('the menu of a panel that names no view is that of its first child, and acts on it', async () => {
  // The panel itself has no view id, so the one of its first child, SampleDetails, has to decide
  // the title and menu.
  const children = [{ view: { id: 'SampleDetails', children: [{ property: { name: 'state' } }] } }];
  await drawDocument(documentOf('SampleForm', { panel: { children } }));
  fireEvent.press(screen.getByRole('button', { name: 'More actions' }));
  fireEvent.press(await screen.findByText('Ship'));
  await screen.findByText(/Shipped/);
});

// A named child gives its own title, an empty panel that of the dialog around it, and an unknown
// view none at all.
test.each([
  { panel: { children: [{ view: { id: 'SampleList' } }] }, titles: ['Orders'] },
  { panel: { children: [] }, titles: ['Sample'] },
  { panel: { 'view-id': 'Gone' }, titles: [] },
  { panel: { 'show-title': false }, titles: [] },
])('the panel $panel has the titles $titles', async ({ panel, titles }) => {
  await drawDocument(documentOf('SampleForm', { panel }));
  expect(screen.queryAllByRole('heading').map(({ props }) => props.children as string)).toEqual(titles);
});

test('a panel switches its dialog to another view', async () => {
  const quarlDocument = documentOf('Brief', { text: { children: 'In brief' } }) as never;
  const otherViews = [{ id: 'Brief', persistentId: 'Brief', name: 'Brief', quarlDocument }];
  const row = { id: 'P-1', name: 'Feed pump' };
  await drawDialog(details({ name: 'Pump', fields: { name: field.text('Name') }, row, otherViews }));
  screen.getByText('Feed pump');

  // The platform's panel has no control for this.
  const views = () => (screen.UNSAFE_getByProps({ showFormTools: false }).props as PanelProps).availableViews;
  // Index 1 is the view "Brief", after the dialog's first one. The props are read anew on each
  // call, so the check below sees the selection after the change.
  await act(async () => views().onOpenView(views().viewDescriptors![1]!));
  await letAnswersArrive();
  screen.getByText('In brief');
  expect(views().selectedViewDescriptor?.id).toBe('Brief');
});
