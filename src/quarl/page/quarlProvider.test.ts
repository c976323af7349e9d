/*
 * Checks which store the provider builds for a dialog, using real dialogs that differ only in
 * their view type and search flag.
 */
import { SearchDialogStore } from '@/core/stores/dialogs/SearchDialogStore';
import { rootStore } from '@/core/stores/rootStore';
import { Dialog, TypeNames } from '@/sdk';
import { quarlProvider } from './quarlProvider';

function storeFor(viewType: string, isSearchDialog = false) {
  const dialog = Object.assign(new Dialog(), { isSearchDialog });
  dialog.view.type = viewType;
  return quarlProvider.provideDialogStoreInstance(dialog, rootStore.sessionStore, undefined);
}

test('a search dialog gets its own store whatever its view', () => {
  // The list type has an entry of its own in the map, so this shows that the search flag is asked
  // first.
  expect(storeFor(TypeNames.ListTypeName, true)).toBeInstanceOf(SearchDialogStore);
});

test('a view of an unknown type is refused by name', () => {
  // A plain object would find an inherited member under "constructor"; the map must not.
  expect(() => storeFor('constructor')).toThrow(
    'defaultProvider::provideDialogStore No type found for view constructor in storeMap',
  );
});
