import { type ParserOptions, parseString } from 'xml2js';

/** Calls back before it returns. Entities of a document type are never expanded: they are errors. */
export type ParseXml = (
  text: string,
  options: ParserOptions,
  callback: (error: Error | null, result?: unknown) => void,
) => void;

export const parseXml: ParseXml = (text, options, callback) => {
  let failure: Error | null = null;
  let parsed: unknown;
  try {
    parseString(text, { ...options, async: false }, (error, result) => {
      failure ??= error;
      parsed ??= result;
    });
  } catch (error) {
    // The parser goes on after its first complaint, and throws when crossed tags give it a second one.
    failure ??= error as Error;
  }
  callback(failure, failure ? undefined : parsed);
};
