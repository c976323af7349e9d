import type * as wire from '@/sdk/wire';
import { recordIdsIn } from './answers';

/** The children of a form, each followed by what a form among them holds itself. */
export const dialogsWithin = ({ children }: Pick<wire.Dialog, 'children'>): wire.Dialog[] =>
  (children ?? []).flatMap((child) => [child, ...dialogsWithin(child)]);

export const entriesWithin = (menu?: wire.Menu): wire.Menu[] =>
  menu ? [menu, ...(menu.children ?? []).flatMap(entriesWithin)] : [];

/** Whether the server has marked it as an action that may run offline. */
export const isForOffline = ({ offlineMode }: wire.Menu) => offlineMode === 'PERFORM' || offlineMode === 'RETRIEVE';

export const isWritable = ({ writeAllowed = true, writeEnabled = true }: wire.PropertyDef) =>
  writeAllowed && writeEnabled;

export const isPassword = ({ semanticType, format }: wire.PropertyDef) =>
  semanticType === 'PASSWORD' || format === 'password';

export const isTextBlock = ({ semanticType, format }: wire.PropertyDef) =>
  semanticType === 'TEXT_BLOCK' || format === 'text-block';

export const isTextLine = ({ propertyType, format }: wire.PropertyDef) => propertyType === 'string' && !format;

export const isPicked = (view: wire.View, name: string) =>
  'rows' in view &&
  view.rows
    ?.flatMap((row) => row ?? [])
    .flatMap(({ values }) => values)
    .some(
      (one) => 'entryMethod' in one && one.propertyName === name && /DROP_DOWN|COMBO_BOX/.test(one.entryMethod ?? ''),
    );

/** Cells and markup have the names of their fields in quotes. */
export const namesShownIn = (view?: wire.View) => new Set(JSON.stringify(view ?? {}).split(/[\\"']/));

/**
 * A form may hold one view several times. Each of its dialogs then gets a name of its own, such as "Place#1/2". It tells
 * their number, too: once the server adds or removes one, places do not tell which is which, and none has its old name.
 * Gives those dialogs.
 */
export function nameApart(form: wire.Dialog) {
  const dialogs = dialogsWithin(form);
  const renamed: wire.Dialog[] = [];
  for (const name of new Set(dialogs.map(({ persistentId }) => persistentId))) {
    const namesakes = dialogs.filter(({ persistentId }) => persistentId === name);
    if (!name || namesakes.length === 1) continue;
    for (const [index, dialog] of namesakes.entries()) dialog.persistentId = `${name}#${index + 1}/${namesakes.length}`;
    renamed.push(...namesakes);
  }
  return renamed;
}

/** The name that all dialogs of one view have on the server. */
export const viewOf = (name = '') => name.replace(/#\d+\/\d+$/, '');

/** Whether the name was given to one of several dialogs of the view that this one shows alone. */
export const isDoubleOf = ({ persistentId }: wire.Dialog, name: string) =>
  name !== persistentId && viewOf(name) === persistentId;

/** Whether the form shows another record than before, which is not the one looked for either. One that creates had none. */
export const isOfOther = ({ recordId }: Partial<wire.Dialog>, idBefore?: string, wantedId?: string) =>
  recordIdsIn([idBefore]).length > 0 && !!recordId && ![idBefore, wantedId].includes(recordId);

/** The dialog of that name. Where it is known which records its namesakes show, it is the one of that record, or none. */
export function findDialog(dialogs: readonly wire.Dialog[], name: string, recordId?: string) {
  const [wantedId] = recordIdsIn([recordId]);
  const namesakes = dialogs.filter(({ persistentId }) => viewOf(persistentId) === viewOf(name));
  const ids = recordIdsIn(namesakes.map((dialog) => dialog.recordId));
  if (wantedId && ids.length > 0 && new Set(ids).size === ids.length)
    return namesakes.find((dialog) => dialog.recordId === wantedId);
  return dialogs.findLast(({ persistentId }) => persistentId === name);
}
