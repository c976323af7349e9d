/*
 * Checks which views get a custom page and what the sample document for sales quotes draws. The
 * tests open a form built by quotes() through the test server and hand its dialog to
 * customPagesProvider. One looks only at the component that comes back, the other renders it,
 * waits for the rows and then unfolds and folds a quote.
 */
import glyphs from '@react-native-vector-icons/material-design-icons/glyphmaps/MaterialDesignIcons.json';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { openDialog } from '@test/app/openDialog';
import { after } from '@test/drawing/after';
import { shownTexts } from '@test/drawing/shownTexts';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { field, form, list } from '../../../../sample-server/declare';
import { customPagesProvider, CustomQuarlPage } from './customPagesProvider';

const quotes = (view = {}) =>
  form({
    name: 'Quotes',
    view,
    children: [
      list({
        name: 'SalesQuotes',
        fields: {
          project: field.text('Project'),
          status: field.text('Status'),
          customer: field.text('Customer'),
          product: field.text('Product'),
          locationType: field.text('Location'),
          tons: field.integer('Tons'),
          price: field.decimal('Price'),
          created: field.date('Created'),
        },
        // The second row has no location type and the tonnages add up to 120 + 5 = 125, the total
        // that the page must show.
        rows: () => [
          {
            id: 'Q1',
            project: 'Bypass',
            status: 'WON',
            customer: 'County',
            product: 'Concrete',
            locationType: 'Road',
            tons: 120,
          },
          {
            id: 'Q2',
            project: 'Garden wall',
            status: 'OPEN',
            customer: 'Ferreira',
            product: 'Slate',
            locationType: null,
            tons: 5,
          },
        ],
      }),
    ],
  });

// Every plain object inherits a member called 'constructor', so the first case fails if the
// provider looks ids up without Object.hasOwn. In the second the view brings its own document and
// gets the page without any lookup.
test.each([
  { view: { persistentId: 'constructor' }, page: null },
  { view: { quarlDocument: { quarl: {} } }, page: CustomQuarlPage },
])('a view that the app holds no document for: $view', async ({ view, page }) => {
  const { formStore } = await openDialog(quotes(view));
  expect(customPagesProvider.provideDialogPageComponent(formStore.dialog)).toBe(page);
});

test('the sample document sums its quotes, picks their icons, and unfolds one of them', async () => {
  const { store, page } = await openDialog(quotes());
  // This call also puts the app's document on the view, so it has to come before the render, which
  // reads it from there.
  const Page = customPagesProvider.provideDialogPageComponent(store.dialog)!;
  render(<Page {...page} />);
  await letAnswersArrive();
  expect(shownTexts()).toEqual(['Sales Quotes', '125 t', 'Project', 'Bypass', 'WON', 'Project', 'Garden wall', 'OPEN']);
  for (const icon of ['trophy', 'timer-sand', 'road-variant', 'map-marker', 'truck', 'package-variant'] as const)
    expect(screen.getByText(String.fromCodePoint(glyphs[icon]), { includeHiddenElements: true })).toBeTruthy();

  // Index 1 is the second quote, so Ferreira must appear while County, of the first, stays folded.
  await after(() => fireEvent.press(screen.getAllByLabelText('Show more')[1]!));
  expect([screen.queryByText('County'), screen.queryByText('Ferreira')]).toEqual([null, expect.anything()]);
  await after(() => fireEvent.press(screen.getByLabelText('Show less')));
  expect(screen.queryByText('Ferreira')).toBeNull();
});
