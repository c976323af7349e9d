/*
 * Drives the search form and the quick search field through the props that their nodes hand to a
 * recorded platform component. Callbacks run inside `after`, and the outcome is read back from the
 * search store, the latest recorded props or the texts on screen. The sample's list has a row with
 * Valve and one with Gasket, so a filter shows by which of the two is left.
 */
import { after } from '@test/drawing/after';
import { drawDocument } from '@test/drawing/drawDocument';
import { press } from '@test/drawing/press';
import { recordPlatformProps } from '@test/drawing/recordPlatformProps';
import { shownTexts } from '@test/drawing/shownTexts';
import quickSearchSample from './QuickSearchNode.sample.json';
import sample from './SearchSortNode.sample.json';

/**
 * The form component must not have been drawn before Search is pressed, as the node returns null
 * while the form is closed. `filterOf` gives the pair of operation and value, with null for
 * whichever is not set.
 */
async function openForm() {
  const form = recordPlatformProps('searchSort');
  await drawDocument(sample, form.install);
  expect(form.Component).not.toHaveBeenCalled();
  await press('Search');
  const { searchDialogStore: search } = form.props;
  const filterOf = (name: string) => [
    search.getSearchOpPropertyForName(name)?.value ?? null,
    search.getSearchValuePropertyForName(name)?.value ?? null,
  ];
  return { form, search, filterOf };
}

test('a filter value takes the first operation, and the list shows what matches', async () => {
  const { form, filterOf } = await openForm();
  expect(form.props.sortableValues.map(({ label }) => label)).toEqual(['Part', 'Quantity', 'Total', 'State']);
  await after(() => form.props.onSetFilterValue('quantity', 4));
  expect(filterOf('quantity')).toEqual(['Equal', 4]);
  await after(form.props.onSubmit);
  expect(shownTexts()).toContain('Valve');
  expect(shownTexts()).not.toContain('Gasket');
});

test('a filter that is cleared while its operations are being fetched stays cleared', async () => {
  const { form, filterOf } = await openForm();
  // Both calls are made in one go, so the 0 arrives before the operations asked for by the 4 can.
  // A 0 counts as cleared.
  await after(() => {
    form.props.onSetFilterValue('quantity', 4);
    form.props.onSetFilterValue('quantity', 0);
  });
  expect(filterOf('quantity')).toEqual([null, null]);
});

test('cancelling drops what was not submitted', async () => {
  const { form, search } = await openForm();
  await after(() => form.props.onSearchTermChange('valve'));
  await after(() => form.props.onSortTermsChange([{ name: 'total', isAscending: false }]));
  expect(form.props).toMatchObject({ searchTerm: { value: 'valve' }, sortTerms: [{ label: 'Total' }] });

  await after(form.props.onCancel);
  expect(search).toMatchObject({ isSearchFormOpen: false, sortValues: [] });
  expect(search.getKeywordSearchValueProperty()?.value).toBeFalsy();
});

test('the quick search opens the search dialog by itself, and clearing it searches again', async () => {
  const field = recordPlatformProps('quickSearch');
  await drawDocument(quickSearchSample, field.install);
  // The props of the very first drawing are compared with the latest ones: disabled at first, then
  // usable without a press.
  expect([field.Component.mock.calls[0]?.[0].disabled, field.props.disabled]).toEqual([true, false]);

  await after(() => field.props.onSearchTermChange('valve'));
  await after(field.props.onSubmit);
  expect(shownTexts()).not.toContain('Gasket');
  await after(field.props.onClear);
  expect(shownTexts()).toContain('Gasket');
});
