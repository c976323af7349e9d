import type { StringTable } from './english';
import { formatString } from './formatString';

export const DEFAULT_LANGUAGE = 'en-US';

/** String tables by language code. */
export type StringTables = Record<typeof DEFAULT_LANGUAGE, StringTable> & Record<string, StringTable>;

export interface Strings extends StringTable {
  formatString: typeof formatString;
  getLanguage(): string;
  /** A language without a table resolves to the default one. */
  setLanguage(code: string): void;
}

/** An object whose members are the areas of the current language's table. */
export function createStrings(tables: StringTables): Strings {
  let language = DEFAULT_LANGUAGE;
  const strings: Strings = {
    ...tables[DEFAULT_LANGUAGE],
    formatString,
    getLanguage: () => language,
    setLanguage(code) {
      language = Object.hasOwn(tables, code) ? code : DEFAULT_LANGUAGE;
      Object.assign(strings, tables[language]);
    },
  };
  return strings;
}
