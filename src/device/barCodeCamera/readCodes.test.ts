/*
 * Only one zero goes, and only from `ean_13`: 13 digits become 12, while the same digits as
 * `code_128` stay whole.
 */
import { printedText } from './readCodes';

test.each([
  { format: 'ean_13', rawValue: '0012345678905', text: '012345678905' },
  { format: 'ean_13', rawValue: '4006381333931', text: '4006381333931' },
  { format: 'code_128', rawValue: '0012345678905', text: '0012345678905' },
])('of the code $rawValue ($format) a browser enters $text, as phones do', ({ text, ...code }) => {
  expect(printedText(code)).toBe(text);
});
