import { splitStyle } from './splitStyle';

/** Splits the style of a web page, with its names in either spelling, into its text part and its container part. */
export const categorizeWebStyles = (style?: object | null) => splitStyle(style, textNames);

const toCamelCase = (name: string) => name.replace(/-(\w)/g, (_match, letter: string) => letter.toUpperCase());

const cssNames = [
  'color',
  'direction',
  'font',
  'font-family',
  'font-size',
  'font-stretch',
  'font-style',
  'font-variant',
  'font-weight',
  'letter-spacing',
  'line-height',
  'text-align',
  'text-align-last',
  'text-decoration',
  'text-indent',
  'text-justify',
  'text-overflow',
  'text-shadow',
  'text-transform',
  'unicode-bidi',
  'unicode-range',
  'vertical-align',
  'white-space',
  'word-break',
  'word-spacing',
  'word-wrap',
  'writing-mode',
];

const textNames = new Set([...cssNames, ...cssNames.map(toCamelCase)]);
