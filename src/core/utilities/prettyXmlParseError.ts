import { messageOf } from '@/sdk';

/** The parser's message, followed by the line of the XML text that it points at. */
export function prettyXmlParseError(xml: string, error: unknown) {
  const message = messageOf(error) || error?.toString() || 'Unknown error';
  const column = /\nColumn: (\d+)\n/.exec(message)?.[1];
  if (column === undefined) return message;

  // The parser counts columns within a line, and lines from 0.
  const line = Number(/\nLine: (\d+)\n/.exec(message)?.[1] ?? 0);
  const lineStart = xml.split('\n', line).reduce((length, text) => length + text.length + 1, 0);
  return `${message}\n${lineAround(xml, lineStart + Number(column))}`;
}

function lineAround(text: string, offset: number) {
  const lineBreak = text.includes('\n') ? '\n' : '\r';
  // The parser has already read the offending character, which may be the last of its line.
  const start = text.lastIndexOf(lineBreak, offset - 1) + 1;
  const end = text.indexOf(lineBreak, start);
  return text.slice(start, end < 0 ? undefined : end).trimEnd();
}
