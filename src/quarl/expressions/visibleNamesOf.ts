import { isObservableMap } from 'mobx';
import { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { isPlainObject } from '@/device/basics';
import { Dialog, hasMembers, isSafeName, tagOf, TypeNames } from '@/sdk';
import { isInnerName } from './closeFunctions';

/** These look like data, but lead into the drawing or round in a circle, or are the document itself. */
const hiddenStoreNames = new Set([
  'tabSequence',
  'lastFocusedProperty',
  'alignedGrids',
  'quarlDocument',
  'activeQuarlDocument',
  'editorDocuments',
]);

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

/** A picture's address could carry these off: the keys to a report and to a 3D model. */
const tokenNames = new Set(['accessToken', 'authorizationToken']);

/** The members of a store or a model that an expression may read. */
export function visibleNamesOf(model: object) {
  if (model instanceof DialogStore)
    return [...new Set(dataNamesOf(model))].filter((name) => !hiddenStoreNames.has(name));
  const names =
    model instanceof Dialog
      ? [...Object.keys(model), ...dialogGetters.filter((name) => name in model)]
      : dataNamesOf(model);
  const sessionIdName = tagOf(model) === TypeNames.SessionTypeName ? 'id' : 'sessionId';
  const isSecret = (name: string) => name === sessionIdName || tokenNames.has(name);
  return [...new Set(names)].filter((name) => !isSecret(name) && isSafeName(name) && !isInnerName(name));
}

/**
 * Stores lead on to the session store, with its credentials, and to the server. So of the instances that one holds only
 * the SDK's models show, which have a type tag, and the dialog stores below it.
 */
export function isDataOf(store: DialogStore, member: unknown): boolean {
  if (!hasMembers(member) || member instanceof Date) return true;
  if (member instanceof DialogStore)
    return member.parentDialogStore === store || member.getRootDialogStore() !== store.getRootDialogStore();
  return partsOf(member)?.every((part) => isDataOf(store, part)) ?? 'type' in member;
}

function partsOf(holder: object): unknown[] | undefined {
  if (holder instanceof Map || isObservableMap(holder)) return [...holder.values()];
  return Array.isArray(holder) || isPlainObject(holder) ? Object.values(holder) : undefined;
}

/** Its fields and the getters of its classes. The compiler turns private fields into hidden ones: those stay out. */
function dataNamesOf(owner: object): string[] {
  const members = Object.entries(Object.getOwnPropertyDescriptors(owner));
  const names = members.filter(([, member]) => member.enumerable || 'get' in member).map(([name]) => name);
  const inherited: object | null = Object.getPrototypeOf(owner);
  return inherited && Object.getPrototypeOf(inherited) ? [...names, ...dataNamesOf(inherited)] : names;
}
