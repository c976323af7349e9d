import { english } from './english';
import { LocalizedLanguage } from './LocalizedLanguage';
import { localizedStrings } from './localizedStrings';

test.each([
  { text: 'Error launching: {0}', values: ['Briefcase'], result: 'Error launching: Briefcase' },
  { text: '{1} of {0}, {1}', values: [3, 0], result: '0 of 3, 0' },
  { text: '{0} and {1}', values: ['$& {1}', 'b'], result: '$& {1} and b' },
  { text: 'Performing: {0}', values: [], result: 'Performing: ' },
])('formats "$text" with $values', ({ text, values, result }) => {
  expect(localizedStrings.formatString(text, ...values)).toBe(result);
});

test.each([
  { code: 'de', language: 'de', yes: 'Ja' },
  { code: 'ja', language: 'en-US', yes: 'Yes' },
  { code: 'constructor', language: 'en-US', yes: 'Yes' },
  { code: undefined, language: 'en-US', yes: 'Yes' },
])('the language $code gives $language', ({ code, language, yes }) => {
  const german = { ...english, generic: { ...english.generic, yes: 'Ja' } };
  const localized = new LocalizedLanguage({ 'en-US': english, de: german });
  localized.languageCode = 'de';
  localized.languageCode = code;
  expect([localized.languageCode, localized.localizedStringValues.generic.yes]).toEqual([language, yes]);
});
