/*
 * Works out which property names an iteration goes through, by matching patterns against the names
 * of the view or of the record.
 */
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { getMatchesByPattern, getMatchesByTarget } from '@/quarl/expressions/namePatterns';
import type { ScopeManager } from '@/quarl/expressions/ScopeManager';
import { TypeNames } from '@/sdk';
import { recordOf } from './recordOf';

export interface PropertySelection {
  /** The properties that the view shows, or all that the record has. */
  type?: 'property' | 'all-properties';
  match?: string[];
  order?: 'match' | 'default';
}

/**
 * Without a record the result is empty, even if the view could supply names. Views other than
 * details and lists fall back to the record's names.
 */
export function selectPropertyNames(selection: PropertySelection, store: DialogStore | undefined, scope: ScopeManager) {
  const record = recordOf(store, scope);
  if (!store || !record) return [];
  const { view } = store.dialog;
  const viewHasNames = view.type === TypeNames.DetailsTypeName || view.type === TypeNames.ListTypeName;
  const names = viewHasNames && selection.type !== 'all-properties' ? view.propertyNames : record.propNames;
  // No `match` means a pattern that fits every name; `flat` brings that single string and a given
  // array to one shape.
  const patterns = [selection.match ?? '/.*/'].flat();
  return selection.order === 'match' ? getMatchesByPattern(patterns, names) : getMatchesByTarget(patterns, names);
}
