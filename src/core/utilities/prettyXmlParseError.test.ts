import { parseString } from 'xml2js';
import { prettyXmlParseError } from './prettyXmlParseError';

test.each([
  { xml: '<a><b></c></a>', line: '<a><b></c></a>' },
  { xml: '<a>\n  <b/>\n  <b></c>\n</a>', line: '  <b></c>' },
  { xml: '<a>\r\n<b></c>\r\n</a>', line: '<b></c>' },
  { xml: '<a>\r<b></c>\r</a>', line: '<b></c>' },
])('shows the offending line of %j', ({ xml, line }) => {
  const errors: (Error | null)[] = [];
  parseString(xml, (error) => errors.push(error));
  expect(prettyXmlParseError(xml, errors[0])).toBe(`${errors[0]?.message}\n${line}`);
});

test.each([
  [new Error('Unclosed root tag'), 'Unclosed root tag'],
  [undefined, 'Unknown error'],
])('an error without a position: %s', (error, text) => {
  expect(prettyXmlParseError('<a>', error)).toBe(text);
});
