import { hasTag } from '@/sdk/models/tagOf';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import { recordIdsIn } from './answers';
import { dialogsWithin } from './dialogsWithin';
import { SUGGESTED_PREFIX } from './ids';
import { type QueuedEditRecord, recordToSend, sourceIdOf, withoutValues } from './queuedEdits';
import { Area, type Owner } from './store/Area';
import { recordsOfRow } from './store/edits';
import { followBreadCrumbs } from './store/walks';

/**
 * What a form for a new record suggests by now in the drop-downs that the user has left as they showed, such as the machine
 * that was entered last. The record gets that, so he is told. Not of what a record on the way to the form has as well, such
 * as the state of the job that a report is about: his own entries change that, and the report leaves it as it is.
 */
export async function suggestedSince(
  owner: Owner,
  edit: QueuedEditRecord,
  { properties }: Partial<wire.DataRecord>,
): Promise<wire.Property[]> {
  const changed = (edit.leftAsShown ?? []).flatMap((shown) => {
    const now = properties?.find(({ name }) => name === shown.name);
    // Codes may have been counted anew, and a list may describe them in other words than a form.
    const isSame = textOf(now) === textOf(shown) || (codeOf(now) ?? '') === codeOf(shown);
    return isSame ? [] : [{ shown, now }];
  });
  const known = properties && changed.length > 0 && (await propertiesOnWay(owner, edit.breadCrumb));
  if (!known) return [];
  // It tells this record from the user's others.
  const entered = recordToSend(withoutValues(edit, edit.passwords ?? [])).properties.map(textOf);
  // The record on the way may have another name for it.
  const isKnown = (shown: wire.Property) =>
    known.some((one) => one.name === shown.name || (codeOf(one) && textOf(one) === textOf(shown)));
  return changed
    .filter(({ shown }) => !isKnown(shown))
    .map(({ shown, now }) => ({
      ...shown,
      name: SUGGESTED_PREFIX + [sourceIdOf(edit) ?? [], shown.name].flat().join(', '),
      value: `${textOf(now)}, not ${textOf(shown)} (${entered.join(', ').slice(0, 80)})`,
      format: null,
    }));
}

const isCodeRef = hasTag<wire.CodeRef>(TypeNames.CodeRefTypeName);

const codeOf = (property?: wire.Property) => (isCodeRef(property?.value) ? property.value.code : undefined);

/** A server may leave out what is empty. */
const textOf = (property?: wire.Property) => {
  const value = property?.value ?? '';
  const text = isCodeRef(value) ? value.description || value.code : value;
  return typeof text === 'object' || text === '' ? '-' : String(text);
};

/** As the download has them. Nothing where that has no such way any more. */
async function propertiesOnWay(owner: Owner, way: QueuedEditRecord['breadCrumb']) {
  const area = new Area(...owner);
  const ids = way.flatMap(({ breadcrumb: { recordId, sourceRecordId, formRecordId } }) =>
    recordIdsIn([...recordId, sourceRecordId, formRecordId]),
  );
  const opened = await followBreadCrumbs(...owner, way.slice(0, -1));
  const records: (wire.DataRecord | null)[] = [];
  for (const { id: dialogId } of opened?.flatMap(({ form }) => dialogsWithin(form)) ?? []) {
    const list = await area.read('records', [dialogId]);
    records.push(...(list?.records.filter(({ id }) => ids.includes(id)) ?? [await area.read('record', [dialogId])]));
    for (const id of list ? new Set(ids) : []) records.push(...(await recordsOfRow(...owner, dialogId, id)));
  }
  return opened && records.flatMap((one) => one?.properties ?? []);
}
