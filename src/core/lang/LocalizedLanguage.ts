/*
 * Builds the app's string object and sets its language, first from the options and later through
 * languageCode.
 */
import {
  createStrings,
  DEFAULT_LANGUAGE,
  defaultLanguageOptions,
  languages,
  type Strings,
  type StringTables,
} from './localizedStrings';

/** Owns one string object and chooses its language. */
export class LocalizedLanguage {
  readonly localizedStringValues: Strings;

  constructor(tables: StringTables = languages.english, options = defaultLanguageOptions) {
    this.localizedStringValues = createStrings(tables);
    this.languageCode = options.customLanguageInterface();
  }

  get languageCode(): string {
    return this.localizedStringValues.getLanguage();
  }

  /**
   * Null and undefined select the default language, as does a code without a table.
   */
  set languageCode(code: string | null | undefined) {
    this.localizedStringValues.setLanguage(code ?? DEFAULT_LANGUAGE);
  }
}

/**
 * The object stays the same when the language changes, but an area taken out of it before keeps
 * the old texts.
 */
export const { localizedStringValues } = new LocalizedLanguage();
