import { english, type StringTable } from './english';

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

/** Puts the n-th value in the place of each `{n}`. A placeholder without a value is left out. */
function formatString(text: string, ...values: (string | number | null | undefined)[]) {
  return text.replace(/\{(\d+)\}/g, (_placeholder, position: string) => String(values[Number(position)] ?? ''));
}

export const defaultLanguageOptions = {
  customLanguageInterface: (): string => DEFAULT_LANGUAGE,
  logsEnabled: false,
  pseudo: false,
  pseudoMultipleLanguages: false,
};

export const languages = { english: { 'en-US': english, en: english } };

/** The app's texts; also the `lang` service. */
export const localizedStrings = createStrings(languages.english);
