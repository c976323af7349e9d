import { pageElements } from '@/device/pageElements';
import { textWidth } from '@/device/textWidth';

/** Where a value lies in a record: keys joined by dots or in brackets, or a function of the record. */
export type Accessor<Value = unknown> = string | ((record: any) => Value | null | undefined);

/** The value at a path, or the default where it, or a step towards it, is missing or null. */
export function safeGet<Value>(defaultValue: Value, path: Accessor | undefined, record: unknown): Value {
  const found = typeof path === 'function' ? path(record) : follow(path ?? '', record);
  return (found ?? defaultValue) as Value;
}

const KEY = /\[(["']?)(.*?)\1\]|[^.[\]]+/g;

function follow(path: string, record: unknown) {
  const keys = Array.from(path.matchAll(KEY), ([plain, , inBrackets]) => inBrackets ?? plain);
  if (!keys.length) return undefined;
  return keys.reduce((value, key) => (value as Record<string, unknown> | undefined)?.[key], record);
}

export const replaceAtIndex = <Item>(index: number, update: (old: Item) => Item, list: readonly Item[]) =>
  list.map((item, place) => (place === index ? update(item) : item));

export const toggleInArray = <Item>(value: Item, list: readonly Item[]) =>
  list.includes(value) ? list.filter((item) => item !== value) : [...list, value];

export const getTextWidth = (font: string, text: string) => textWidth.measure(text, font);

export const { getScrollbarWidth, Element: PavElement } = pageElements;
