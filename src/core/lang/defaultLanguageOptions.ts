/*
 * Default options for LocalizedLanguage, whose constructor asks customLanguageInterface for the
 * first language.
 */
import { DEFAULT_LANGUAGE } from './createStrings';

export const defaultLanguageOptions = {
  customLanguageInterface: (): string => DEFAULT_LANGUAGE,
  logsEnabled: false,
  pseudo: false,
  pseudoMultipleLanguages: false,
};
