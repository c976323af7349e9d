/*
 * Derives a search form from a list's labelled fields, pairing them with a choice of operation.
 */
import { details, field, type Fields, formOf, type List, refresh, type Row } from '../declare';
import { searchOperations } from './searchOperations';

/** The form that "#search" opens. Saving it writes into `search`. */
export function searchForm(list: List, search: Row) {
  const fields: Fields = {};
  for (const [name, { label, definition, cell, choices }] of Object.entries(list.fields)) {
    if (label === undefined || definition.format === 'byte') continue;
    // Copying just these settings drops isRequired and isReadOnly, so a search field may stay
    // blank.
    fields[name] = { label, definition, cell, choices };
    // The suffix must match the one that applySearch reads.
    fields[`${name}_operation`] = field.text(undefined, { choices: [...searchOperations.keys()] });
  }
  const form = formOf(
    details({
      name: `${list.name}Search`,
      title: 'Search/Sort',
      fields: { ...fields, keyword: field.text('Keyword'), sortOrder: field.text() },
      row: search,
      mode: 'WRITE',
      dialog: { isSearchDialog: true },
      onSaved: refresh,
    }),
  );
  // Overrides the persistentId that toWire would otherwise send.
  return { ...form, dialog: { persistentId: undefined } };
}
