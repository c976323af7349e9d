import { type ParserOptions, parseString } from 'xml2js';

/** Calls back before it returns. Entities of a document type are never expanded: they are errors. */
export type ParseXml = (
  text: string,
  options: ParserOptions,
  callback: (error: Error | null, result?: unknown) => void,
) => void;

export const parseXml: ParseXml = (text, options, callback) =>
  parseString(text, { ...options, async: false }, callback);
