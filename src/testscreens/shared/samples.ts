/*
 * Supplies the test screens with sample data: icon addresses and people from a server named by an
 * environment variable, and records built in memory with the SDK.
 */
import { Property, type PropertyValue, RecordBuffer, RecordUtil } from '@/sdk';

const sampleServer = process.env.EXPO_PUBLIC_DIALOG_SERVER_URL ?? '';

/** The address of one of the sample tenant's icons. */
export const samplePicture = (name: string) => `${sampleServer}/v0/tenants/acme/icons/${name}.png`;

export interface Person {
  name: Record<'title' | 'first' | 'last', string>;
  location: { street: string; postcode: number | string };
  phone: string;
  id: { name: string; value: string };
  registered: { date: string };
  login: { sha1: string };
}

export async function fetchPeople(page: number, count: number) {
  const answer = await fetch(`${sampleServer}/api/?page=${page}&results=${count}&seed=brisvane`);
  // fetch resolves for error statuses too, so without this check an error answer would be read as
  // people.
  if (!answer.ok) throw new Error(`The sample people are not to be had: ${answer.status}`);
  // An answer without results counts as an empty page. The default covers undefined only, not
  // null.
  const { results = [] } = (await answer.json()) as { results?: Person[] };
  return results;
}

export const fullNameOf = ({ name }: Person) => [name.title, name.first, name.last].join(' ');

export function sampleRecord(id: string, values: Record<string, PropertyValue>) {
  const properties = Object.entries(values).map(([name, value]) => Property.fromJSON({ name, value }));
  return new RecordBuffer(RecordUtil.newRecord(id, properties));
}

/**
 * Touches the first character only: 'flowChart' gives 'FlowChart', and an empty word stays empty.
 */
export const capitalize = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);
