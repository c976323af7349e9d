import { createStrings, DEFAULT_LANGUAGE, type Strings, type StringTables } from './createStrings';
import { defaultLanguageOptions } from './defaultLanguageOptions';
import { languages } from './languages';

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

  set languageCode(code: string | null | undefined) {
    this.localizedStringValues.setLanguage(code ?? DEFAULT_LANGUAGE);
  }
}
