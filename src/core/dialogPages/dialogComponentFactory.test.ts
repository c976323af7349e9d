/*
 * Checks that the factory refuses questions without a provider list, and that the first provider
 * with a page decides. The tests share one factory object, so their order matters.
 */
import type { Dialog } from '@/sdk';
import { dialogComponentFactory } from './dialogComponentFactory';

const dialog = { id: 'orders' } as Dialog;
const ProductPage = () => null;
const GenericPage = () => null;
const offering = (page: typeof GenericPage | null | false) => ({
  provideDialogStoreInstance: () => null,
  provideDialogPageComponent: () => page,
});

// Has to run first: the later cases set a list, and nothing takes it away again.
test('nothing can be asked before start-up has set the providers', () => {
  expect(() => dialogComponentFactory.getDialogPageComponent(dialog)).toThrow('No provider list set');
});

test.each([
  { offers: [], found: null },
  { offers: [null, false as const, GenericPage], found: GenericPage },
  { offers: [ProductPage, GenericPage], found: ProductPage },
])('of the offers $offers the first page is taken', ({ offers, found }) => {
  // A new list for each case, since addProvider appends to the current one.
  dialogComponentFactory.setProviderList([]);
  for (const offer of offers) dialogComponentFactory.addProvider(offering(offer));
  expect(dialogComponentFactory.getDialogPageComponent(dialog)).toBe(found);
});
