import { messageOf } from '@/sdk';

/** The parser's message, followed by a line of the XML text. Its column counts from the start of the whole text. */
export function prettyXmlParseError(xml: string, error: unknown) {
  const message = messageOf(error) || error?.toString() || 'Unknown error';
  const column = /\nColumn: (\d+)\n/.exec(message)?.[1];
  return column === undefined ? message : `${message}\n${lineAround(xml, Number(column))}`;
}

/** With the line break that it starts from. */
function lineAround(text: string, offset: number) {
  const lineBreak = text.includes('\n') ? '\n' : '\r';
  const start = Math.max(text.lastIndexOf(lineBreak, offset), 0);
  const end = text.indexOf(lineBreak, offset + 1);
  return text.slice(start, end < 0 ? undefined : end);
}
