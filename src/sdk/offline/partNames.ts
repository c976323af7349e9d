import type * as wire from '@/sdk/wire';
import { dialogsWithin, isWritable, namesShownIn, viewOf } from './dialogsWithin';
import { dialogOfEdit, type QueuedEditRecord } from './queuedEdits';

/** What tells a part of a form from others in its view where no id does, as with a new result for each machine. */
export interface PartName {
  /** The title and closed texts that differed in all of them. */
  names: Sign[];
  /** Closed codes and times that did. They may be a machine's, or the hour of a round, but also a state. */
  codes: Sign[];
}

/** What the part has shown in a field, and what all of them have. */
type Sign = [field: string, own: string, ...all: string[]];

type ReadRecord = (dialogId: string) => Promise<Partial<wire.DataRecord> | null>;

const TITLE = { propertyName: '', propertyType: 'string' } as wire.PropertyDef;

export async function nameOfPart(part: wire.Dialog, form: Partial<wire.Dialog>, read: ReadRecord) {
  const parts = dialogsWithin(form).filter(isLike(part));
  if (parts.length < 2) return undefined;
  const texts = await Promise.all(parts.map(textsIn(read)));
  const textsAt = (field: string) => texts.flatMap((ofPart) => ofPart.get(field) || []);
  const shown = namesShownIn(part.view);
  const closed = part.recordDef?.propertyDefs?.filter((one) => !isWritable(one) && shown.has(one.propertyName)) ?? [];
  const signsOf = (...kinds: string[]) =>
    [TITLE, ...closed]
      .filter(({ format, propertyType }) => kinds.includes(format || propertyType))
      .filter(({ propertyName }) => new Set(textsAt(propertyName)).size === parts.length)
      .map(({ propertyName: field }) => [field, textsAt(field)[parts.indexOf(part)], ...textsAt(field)] as Sign);
  const names = signsOf('string', 'object-ref');
  return names.length > 0 ? { names, codes: signsOf('code-ref', 'time') } : undefined;
}

/**
 * The one at its place, as long as anything is left there that has told it apart. Where the server has sorted, exchanged or
 * removed such parts since, it is the one of the same names, or none.
 */
export async function partOfEdit(form: wire.Dialog, edit: QueuedEditRecord, read: ReadRecord) {
  const atPlace = dialogOfEdit(form, edit);
  const { names = [], codes = [] }: Partial<PartName> = edit.partName ?? {};
  if (!names[0] || (atPlace && [...names, ...codes].some(isIn(await textsIn(read)(atPlace))))) return atPlace;
  const parts = dialogsWithin(form).filter(isLike(edit));
  const texts = await Promise.all(parts.map(textsIn(read)));
  const found = parts.filter((_, index) => names.every(isIn(texts[index]!)));
  if (found.length === 1) return found[0];
  const [field, , ...all] = names[0];
  // Each opening may give them new ones, such as numbers.
  return texts.some((one) => all.includes(one.get(field) ?? '')) ? undefined : atPlace;
}

const isLike = (part: Pick<wire.Dialog, 'persistentId' | 'recordId'>) => (one: wire.Dialog) =>
  viewOf(one.persistentId) === viewOf(part.persistentId) && one.recordId === part.recordId;

const isIn = (texts: Map<string, string>) => (sign: Sign) => texts.get(sign[0]) === sign[1];

const textsIn = (read: ReadRecord) => async (part: wire.Dialog) => {
  const texts = new Map([[TITLE.propertyName, part.view.title || part.description || '']]);
  for (const { name, value } of (await read(part.id))?.properties ?? []) {
    const { objectId, code } = (value ?? {}) as { objectId?: string; code?: string };
    texts.set(name, String(objectId ?? code ?? value ?? ''));
  }
  return texts;
};
