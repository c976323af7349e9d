import type { QueuedEditRecord } from '@/sdk/proxy/OfflineStore';
import type * as wire from '@/sdk/wire';

/** The property of a waiting edit that tells the user why it is still there. */
export const ERROR_PROPERTY_NAME = 'Error';

/** The action of a list that opens a row for editing. */
export const EDIT_ACTION_ID = 'edit';

/** An edit of a row does no harm when it arrives twice. Any other creates something each time. */
export const isEditOfRow = ({ breadCrumb }: QueuedEditRecord) =>
  breadCrumb.at(-1)?.breadcrumb.actionId === EDIT_ACTION_ID;

export const queuedAtOf = ({ record }: QueuedEditRecord) => record._enclosedJsonObject.queuedAt ?? 0;

export const indexOf = (edits: readonly QueuedEditRecord[], edit: QueuedEditRecord) =>
  edits.findIndex((candidate) => queuedAtOf(candidate) === queuedAtOf(edit));

/** The record as the server is to get it: without what the queue has added. */
export function recordToSend({ record }: QueuedEditRecord): wire.DataRecord {
  const { queuedAt: _queuedAt, properties, ...rest } = record._enclosedJsonObject;
  return { ...rest, properties: properties.filter(({ name }) => name !== ERROR_PROPERTY_NAME) };
}

export function errorOf({ record }: QueuedEditRecord) {
  const value = record._enclosedJsonObject.properties.find(({ name }) => name === ERROR_PROPERTY_NAME)?.value;
  return typeof value === 'string' ? value : '';
}

export function withError(edit: QueuedEditRecord, message: string): QueuedEditRecord {
  const record = withValues(edit.record._enclosedJsonObject, new Map([[ERROR_PROPERTY_NAME, message]]));
  return { ...edit, record: { _enclosedJsonObject: record } };
}

/** A value whose property the record lacks is left out. */
export function withValues(record: wire.DataRecord, values: Map<string, wire.Property['value']>): wire.DataRecord {
  const properties = record.properties.map((property) =>
    values.has(property.name) ? { ...property, value: values.get(property.name) ?? null } : property,
  );
  return { ...record, properties };
}

/** What is left of an edit when a later one of the same row has been taken. */
export function withoutValuesOf(later: QueuedEditRecord, edit: QueuedEditRecord): QueuedEditRecord {
  const names = new Set([...recordToSend(later).properties.map(({ name }) => name), ...(later.largeProperties ?? [])]);
  const record = edit.record._enclosedJsonObject;
  const properties = record.properties.filter(({ name }) => !names.has(name));
  const largeProperties = edit.largeProperties?.filter((name) => !names.has(name));
  return { ...edit, largeProperties, record: { _enclosedJsonObject: { ...record, properties } } };
}
