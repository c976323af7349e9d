import { localizersOf } from './localeTables';

test.each([
  ['en-US', 'FLY_TO', 'Fly-To'],
  ['en-US', 'SHEETS', 'the fallback'],
  ['de-DE-TEST', 'SHEETS', 'Sheets Deutsche'],
  ['ja-JP-TEST', 'INSULATION', 'Insulation 日本語'],
  ['pt-PT-TEST', 'MAINTIENANCE', 'Maintenance'],
  ['ru-RU-TEST', 'MAINTIENANCE', 'Maintenance русский'],
  ['zn-CH-TEST', 'DISTANCE_UNITS', 'the fallback'],
  ['constructor', 'HOME', undefined],
])('in %s, %s is %s', (language, key, text) => {
  expect(localizersOf(language)?.localizer.getLocaleString(key, 'the fallback')).toBe(text);
});

test('the labels that the view draws are never tagged', () => {
  expect(localizersOf('zn-CH-TEST')?.nativeLocalizer.getLocaleString('DISTANCE_UNITS', '')).toBe('m');
});
