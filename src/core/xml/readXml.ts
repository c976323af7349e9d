import type { ParseXml } from '@/core/services/parseXml';
import type { XmlElement } from './XmlElement';

interface XmlReading {
  root?: XmlElement;
  error?: Error;
}

/** The root element of a markup, or why the parser rejects it. A blank markup gives neither. */
export function readXml(markup: string, parse: ParseXml): XmlReading {
  let reading: XmlReading = {};
  parse(markup, { explicitChildren: true, preserveChildrenOrder: true, explicitRoot: false }, (error, result) => {
    if (error) reading = { error };
    else if (result) reading = { root: toElement(result as ParsedElement) };
  });
  return reading;
}

interface ParsedElement {
  '#name': string;
  $?: Record<string, string>;
  _?: string;
  $$?: ParsedElement[];
}

const toElement = (parsed: ParsedElement): XmlElement => ({
  name: parsed['#name'],
  attributes: parsed.$ ?? {},
  text: parsed._ ?? '',
  children: parsed.$$?.map(toElement) ?? [],
});
