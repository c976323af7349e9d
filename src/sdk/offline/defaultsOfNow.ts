import { clockIn, parseDateText, toDateText, toDateTimeText, toTimeText } from '@/sdk/models/values/dateTexts';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { commonFetchClient } from '@/sdk/proxy/proxyTools';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import { isDialogRedirection } from './answers';
import type { BreadCrumb } from './BreadCrumbs';
import type { Briefcase } from './Briefcase';
import { dialogsWithin, entriesWithin, isWritable, namesShownIn } from './dialogsWithin';
import { readOf } from './navigation';
import {
  asText,
  EDIT_ACTION_ID,
  isOfKnown,
  type QueuedEditRecord,
  recordToSend,
  withoutValues,
  withProperty,
} from './queuedEdits';
import { type ServerSession, valueOf } from './ServerSession';
import { actionKeyOf } from './store/Area';
import { readList } from './store/captures';
import { isToCome, pageOfRow, recordsInForm, recordsOfRow } from './store/edits';
import { readDialogAsOfflineResponse, readRecordAsVisitorFromRequest, readRecordSetAsVisitor } from './store/reads';
import { noteOpenedForm } from './store/walks';

/** What a form to fill in suggests by itself. */
export interface Suggested {
  /** As they show there, and are saved if the server comes to suggest none. */
  defaults: wire.Property[];
  /** What the server suggests at the moment when the form is filled in, if it goes by the clock. */
  ofNow: wire.Property[];
}

/**
 * A form to fill in often comes with the date of today or the time of now: in the download with those of that moment, and in
 * the form that "Sync" opens with its own, by which they are known for sure (`withDatesOfThen`). The user is to see, and to
 * save, those at which he fills it in. Where the record had them before, they show as they were, and "Sync" learns whose they
 * are. Where it is only edited, they are no such defaults: they may have been changed since. In a new record nobody else
 * changes them, so those are saved as they show.
 */
export async function defaultsOfNow(
  { userId, owner, state, status }: Briefcase,
  request: DialogRequest,
  stored: wire.DataRecord,
  /** With what the user has entered elsewhere offline. */
  edited: wire.DataRecord,
  { recordId, recordDef, view, viewMode }: wire.Dialog,
  way: BreadCrumb[],
): Promise<Suggested> {
  const { type, actionId, recordId: targets } = way.at(-1)?.breadcrumb ?? {};
  const isNew = recordId === 'null';
  if (viewMode !== 'WRITE' || (!isNew && actionId === EDIT_ACTION_ID)) return { defaults: [], ofNow: [] };
  // What the download holds is by the clock of then. A ship may have left that time zone.
  const times = state.downloadTimes?.map(parseDateText) ?? [];
  const endedAt = times[1] ?? new Date(status.visitDownloadDate() ?? Date.now());
  const clocks: Clock[] = [
    [times[0], endedAt, new Date()],
    // Forms go by the server's, in the time zone of the login. The device may have left that, or its clock be wrong.
    [times[2], times[3] ?? endedAt, new Date(Date.now() + (state.clockAhead ?? 0))],
  ];
  const asOfToday = (value: string) => clocks.map((clock) => dayOfNow(value, ...clock)).find(Boolean);
  const isOfThatDay = (value: string) => asOfToday(value) !== undefined;
  const timeIn = (one: wire.Property) => clocks.map((clock) => timeOfNow(asText(one), ...clock)).find(Boolean);
  const asOfNow = (one: wire.Property) => timeIn(one) ?? asOfToday(asText(one));
  // A full quarter of an hour may be the begin of a shift, which is when many download. So it shows until "Sync" can tell.
  const asShown = (one: wire.Property) =>
    /(^|T)\d\d:(00|15|30|45)(:00)?$/.test(asText(one)) ? asOfToday(asText(one)) : asOfNow(one);
  const open = recordDef?.propertyDefs?.filter(isWritable).map(({ propertyName }) => propertyName);
  // The other fields of the record are none of this form's.
  const shown = namesShownIn(view);
  const editOf = ({ name, value }: wire.Property) =>
    edited.properties.find((one) => one.name === name && one.value !== value);
  const ofNow = stored.properties
    .filter((one) => asOfNow(one) && open?.includes(one.name) && shown.has(one.name))
    // A date that was put off is the record's own, also where the form of an overdue one comes with today.
    .filter((one) => !editOf(one) || (!isNew && !isToCome(editOf(one)?.value)));
  const withValue = (valueOf: typeof asOfNow) => (one: wire.Property) => ({ ...one, value: valueOf(one) ?? one.value });
  // No list tells which dates are the record's own.
  if (ofNow.length === 0 || (!isNew && type !== 'menuAction')) {
    return { defaults: ofNow.filter(timeIn).map(withValue(asShown)), ofNow: ofNow.map(withValue(asOfNow)) };
  }
  const source = readOf(request, stored.rootParentDialogId ?? '');
  const rows = (await readRecordSetAsVisitor(userId, source))?.enclosedJsonObject().records;
  const page = (await readRecordAsVisitorFromRequest(userId, source))?.enclosedJsonObject();
  const formBeneath = readOf(request, way.at(-2)?.dialogId ?? '');
  const beneath = (await readDialogAsOfflineResponse(userId, formBeneath)).value as Partial<wire.Dialog>;
  const menu = dialogsWithin(beneath).find(({ id }) => id === source.dialogId())?.view.menu;
  // A row that is still marked goes along with "Add", too, and has nothing to do with what is added.
  const isOfRow = entriesWithin(menu).some((entry) => entry.actionId === actionId && entry.selectionRequired);
  const before = rows?.find(({ id }) => isOfRow && id === targets?.[0]) ?? page;
  const listId = page?.rootParentDialogId ?? source.dialogId();
  const ofRow = isNew ? [] : await recordsOfRow(...owner, listId, stored.id);
  const formers = [before, ...ofRow].flatMap((record) => record?.properties ?? []);
  const isOwn = (property: wire.Property) => {
    const former = formers.find(({ name }) => name === property.name)?.value ?? '';
    // The form may come with today only as long as there is no date.
    return former === property.value || (former === '' && editOf(property) !== undefined);
  };
  const rowsAround = page
    ? (await readRecordSetAsVisitor(userId, readOf(request, listId)))?.enclosedJsonObject().records
    : rows?.filter(() => isOfRow);
  /** Then the same form of another row has it too, though that row has an older one. */
  const isAlwaysOfNow = async ({ name }: wire.Property) => {
    const valueIn = (record?: wire.DataRecord | null) => {
      const value = record?.properties.find((one) => one.name === name)?.value;
      return typeof value === 'string' ? value : '';
    };
    const other = rowsAround?.find((row) => valueIn(row) !== '' && !isOfThatDay(valueIn(row)));
    const itsPage = other && page && (await pageOfRow(...owner, listId, other.id, page.persistentId));
    const opener = page ? itsPage?.id : source.dialogId();
    const key = actionKeyOf(actionId ?? '', page ? undefined : other?.id);
    const form = other && opener ? await recordsInForm(...owner, opener, key) : [];
    return isOfThatDay(valueIn(form.find(({ persistentId }) => persistentId === stored.persistentId)));
  };
  const own: wire.Property[] = [];
  for (const property of ofNow) if (isOwn(property) && !(await isAlwaysOfNow(property))) own.push(property);
  const suggested = ofNow.filter((property) => !own.includes(property));
  return {
    defaults: [...(isNew ? own : []), ...suggested.map(withValue(asShown))],
    ofNow: (isNew ? suggested : ofNow).map(withValue(asOfNow)),
  };
}

/** What it showed when the download had begun and ended, and shows now. */
type Clock = [begunAt: Date | undefined, endedAt: Date, now: Date];

/** Today in place of a day of the download, which may have gone on past midnight: alone, or with a time such as the end of a shift. */
const dayOfNow = (value: string, ...[begunAt, endedAt, now]: Clock) =>
  [begunAt ?? endedAt, endedAt].some((day) => value.startsWith(toDateText(day)))
    ? toDateText(now) + value.slice(10)
    : undefined;

/** A device's clock may be two minutes wrong, and the server's time without seconds. */
const MARGIN = 3 * 60_000;

/** The time of now, to the minute, in place of one at which the download was under way. */
function timeOfNow(value: string, ...[begunAt, endedAt, now]: Clock) {
  if (!begunAt) return undefined;
  const isTimeOnly = /^\d\d:/.test(value);
  const texts = isTimeOnly ? [begunAt, endedAt].map((day) => `${toDateText(day)}T${value}`) : [value];
  const isOfDownload = (time?: Date) =>
    time && Number(time) > Number(begunAt) - MARGIN && Number(time) < Number(endedAt) + MARGIN;
  const time = value.includes(':') ? texts.map(parseDateText).find(isOfDownload) : undefined;
  if (!time) return undefined;
  const minute = new Date(new Date(now).setSeconds(0));
  return isTimeOnly ? toTimeText(minute) : toDateTimeText(minute);
}

/**
 * The edit with the dates and times at which its form was filled in, where the record with which the server opens that has
 * those of now. Any other is the record's own by now, such as the day on which an earlier report has begun it.
 */
export function withDatesOfThen(
  edit: QueuedEditRecord,
  record: Partial<wire.DataRecord> | null,
  clocks: readonly Date[],
): QueuedEditRecord {
  return (edit.ofNow ?? []).reduce((dated, then) => {
    const isOfField = ({ name }: wire.Property) => name === then.name;
    const [theirs = ''] = (record?.properties ?? []).filter(isOfField).map(asText);
    const isOfToday = (one: wire.Property) =>
      clocks.map(toDateText).some((today) => theirs === today + asText(one).slice(today.length));
    const [shown] = recordToSend(dated).properties.filter(isOfField);
    // Such as the begin of a shift, which may be when many download and synchronize.
    if (shown && isOfToday(shown)) return dated;
    // The form has it already, and its field may be closed by now.
    if (asText(shown ?? then) === theirs) return dated;
    if (clocks.some((clock) => isTimeOf(clock, theirs)) || isOfToday(then)) return withProperty(dated, then);
    return isOfKnown(dated) ? withoutValues(dated, [then.name]) : dated;
  }, edit);
}

/**
 * Whether the edit's record has that value itself: on the page or in the list from which the form was opened, or in what that
 * list opens to show or edit it. It had one there at the download, so it keeps this one where none of them tells any more.
 */
export async function isOwnValue(
  server: ServerSession,
  formId = '',
  edit: QueuedEditRecord,
  property: wire.Property,
): Promise<boolean> {
  const { id } = recordToSend(edit);
  const { recordId = [], sourceRecordId } = edit.breadCrumb.at(-1)?.breadcrumb ?? {};
  if (![...recordId, sourceRecordId].includes(id)) return false;
  const read = async <Value>(path: string) => valueOf<Value>(await server.get(`dialogs/${path}`));
  const valueIn = (records: readonly wire.DataRecord[] = []) =>
    records.find((record) => record.id === id)?.properties.find(({ name }) => name === property.name)?.value;
  const { referringObject } = await read<wire.Dialog>(formId);
  const source = await read<wire.Dialog>(referringObject?.dialogId ?? '');
  if (source.type !== TypeNames.QueryDialogTypeName) {
    const value = valueIn([await read(`${source.id}/record`)]);
    // Another part of the page may tell, or the list beneath.
    return value !== undefined
      ? value === property.value
      : isOwnValue(server, referringObject?.rootDialogId, edit, property);
  }
  const isCalendar = source.view.type === TypeNames.CalendarTypeName;
  let value = valueIn((await readList(server, source.id, isCalendar)).records);
  for (const { actionId = '', offlineMode } of entriesWithin(source.view.menu)) {
    if (value !== undefined || !offlineMode || (offlineMode !== 'RETRIEVE' && actionId !== EDIT_ACTION_ID)) continue;
    const opened = valueOf(await server.performAction(source.id, actionId, [id]));
    if (!isDialogRedirection(opened)) continue;
    noteOpenedForm(formId, opened.dialogId);
    for (const { id: dialogId, type } of dialogsWithin(await read<wire.Dialog>(opened.dialogId)))
      if (type === TypeNames.EditorDialogTypeName) value ??= valueIn([await read(`${dialogId}/record`)]);
  }
  return value === undefined || value === property.value;
}

/**
 * What the server's clock may have shown when it opened the form, which may have taken other parts of it in an earlier "Sync".
 * Its session stays in the time zone of its login. The device may have left that, or its clock be wrong.
 */
export function clocksOfServer({ state, status }: Briefcase, openedAt = Date.now()) {
  const endedAt = Date.parse(status.visitDownloadDate() ?? '');
  const shift = Number(parseDateText(state.downloadTimes?.[1] ?? '')) - endedAt || 0;
  const { clockAhead = 0 } = commonFetchClient();
  return [openedAt, Date.now()].flatMap((time) => [
    new Date(time),
    new Date(time + shift),
    clockIn(state.timeZone, new Date(time + clockAhead)),
  ]);
}

function isTimeOf(clock: Date, value: string) {
  const time = parseDateText(/^\d\d:/.test(value) ? `${toDateText(clock)}T${value}` : value);
  const age = Number(clock) - Number(time);
  return value.includes(':') && Math.abs(age) < MARGIN;
}
