/*
 * Feeds broken XML to the real parser and checks that the message is followed by the line at the
 * reported column.
 */
import { parseString } from 'xml2js';
import { prettyXmlParseError } from './prettyXmlParseError';

// The quoted line keeps the break before it, and the first line has none. "\r" separates lines
// only where the text has no "\n".
test.each([
  { xml: '<a><b></c></a>', line: '<a><b></c></a>' },
  { xml: '<a>\n  <b></c>\n</a>', line: '\n  <b></c>' },
  { xml: '<a name="a long first line">\n<b/>\n<b></c>', line: '<a name="a long first line">' },
  { xml: '<ab>\n</b>\n', line: '\n</b>' },
  { xml: '<a>\r<b></c> \r</a>', line: '\r<b></c> ' },
])("quotes the line at the parser's column in %j", ({ xml, line }) => {
  // The callback may run more than once; the first error is the one used.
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
