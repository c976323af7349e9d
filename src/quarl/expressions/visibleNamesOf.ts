import { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { Dialog, isSafeName, TypeNames } from '@/sdk';

/**
 * Stores lead on to the session store, with its credentials, and to the server. So they show only what
 * is named here: a member that they gain later stays hidden from documents until somebody has thought about it.
 */
const storeNames = [
  'dialog',
  'childDialogStores',
  'dataChange',
  'isDestroyed',
  'isRefreshNeeded',
  'isRefreshTriggeredByTimer',
  'isSearchFormOpen',
  'record',
  'properties',
  'propBuffer',
  'propertyNames',
  'availableValuesMap',
  'hasUnsavedChanges',
  'readInProgress',
  'writeInProgress',
  'records',
  'isListInitialized',
  'loadedZeroRecords',
  'selectedRecordCount',
  'dateRange',
  'isMaintainableQuery',
  'isMaintainableQueryInProgress',
  'errorRecordIds',
  'queryInProgress',
  'refreshInProgress',
  'expandedDialogId',
  'tabSingleDialogId',
  'isCurrentSingleView',
  'isExpandedState',
  'isExpandedOrSinglePanelView',
  'isSingleChildStore',
  'isSinglePanelTab',
];

/** A dialog's own fields are what the server sent, and all show. These are its getters that give data. */
const dialogGetters = [
  'paneTitle',
  'record',
  'buffer',
  'isReadMode',
  'isReadViewMode',
  'isWriteMode',
  'isDestroyed',
  'isRefreshNeeded',
  'isDataViewStyle',
  'isHeaderViewStyle',
  'isFooterViewStyle',
  'isQuickSearchAllowed',
  'searchablePropertyNames',
  'sortTerms',
];

/** The members of a store or a model that an expression may read. */
export function visibleNamesOf(model: object) {
  if (model instanceof DialogStore) return storeNames.filter((name) => name in model);
  const names =
    model instanceof Dialog
      ? [...Object.keys(model), ...dialogGetters.filter((name) => name in model)]
      : dataNamesOf(model);
  const sessionIdName = Reflect.get(model, 'type') === TypeNames.SessionTypeName ? 'id' : 'sessionId';
  return [...new Set(names)].filter((name) => name !== sessionIdName && isSafeName(name));
}

/** Its fields and the getters of its classes. The compiler turns private fields into hidden ones: those stay out. */
function dataNamesOf(owner: object): string[] {
  const members = Object.entries(Object.getOwnPropertyDescriptors(owner));
  const names = members.filter(([, member]) => member.enumerable || 'get' in member).map(([name]) => name);
  const inherited: object | null = Object.getPrototypeOf(owner);
  return inherited && Object.getPrototypeOf(inherited) ? [...names, ...dataNamesOf(inherited)] : names;
}
