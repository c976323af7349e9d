import { isPlainObject } from '@/device/basics';
import { stepsOf } from './stepsOf';
import type { StyleValues } from './types';

/** What a phone takes for a value. Nothing, if it knows none. */
type Read = (value: unknown) => unknown;

const toNumber: Read = (value) => (typeof value === 'string' ? numberIn(value) : onlyIf(Number.isFinite(value), value));
/** Android ends the app over a text of no size, and iOS shows it in its usual one. This is too small to be seen. */
const toTextSize: Read = (value) => {
  const size = Number(toNumber(value));
  return onlyIf(size >= 0, Math.max(size, 0.01));
};
const toText: Read = (value) => onlyIf(typeof value === 'string', value);
/** Also takes percentages or "auto", but no "12px". */
const toLength: Read = (value) => toNumber(value) ?? value;
const toRadius: Read = (value) => toNumber(value) ?? onlyIf(percentageIn(value) !== undefined, value);
/** A small number without a unit is a factor, which would lay the lines on each other. */
const toLineHeight: Read = (value) => onlyIf(!/^\s*[0-4]?(\.\d*)?\s*$/.test(String(value)), toNumber(value));
const listOf =
  (isItem: Read): Read =>
  (value) =>
    onlyIf(typeof value === 'string' || (Array.isArray(value) && value.every(isItem)), value);
const toRecords = listOf((item) => isPlainObject(item) && Object.keys(item).length > 0);
const oneOf =
  (words: string): Read =>
  (value) =>
    onlyIf(
      words.split(' ').some((word) => word === value),
      value,
    );

const blendModes =
  'normal multiply screen overlay darken lighten color-dodge color-burn hard-light soft-light difference exclusion hue saturation color luminosity plus-lighter';

/** Android casts without a check: a value of another type, or a word that it does not know, ends the app. */
const reads: [names: RegExp, read: Read][] = [
  [/^lineHeight$/, toLineHeight],
  [/^fontSize$/, toTextSize],
  [/^(opacity|elevation|zIndex|letterSpacing|numberOfLines|outlineOffset|flex(Grow|Shrink)?)$/, toNumber],
  [/^(border\w*|outline)Width$/, toNumber],
  [/^border\w*Radius$/, toRadius],
  [/^(width|height|top|right|bottom|left|gap|(margin|padding)\w*)$|(Width|Height|Radius|Gap|Basis)$/, toLength],
  [/^(overflow|backfaceVisibility|(border|outline|font)Style|experimental_\w+)$/, toText],
  [/^(fontFamily|textAlign(Vertical)?|textDecorationLine)$/, toText],
  [/^fontWeight$/, (value) => onlyIf(typeof value === 'string' || typeof value === 'number', value)],
  [/^pointerEvents$/, oneOf('auto none box-none box-only')],
  [/^mixBlendMode$/, oneOf(blendModes)],
  [/^includeFontPadding$/, (value) => onlyIf(typeof value === 'boolean', value)],
  [/^transform$/, (value) => (typeof value === 'string' ? stepsOf(value) : toRecords(value))],
  [/^filter$/, toRecords],
  [/^boxShadow$/, listOf((item) => isPlainObject(item) && Object.entries(item).every(isOfShadow))],
  [/^(transformOrigin|fontVariant)$/, listOf((item) => !isPlainObject(item))],
];
const isOfShadow = ([name, value]: [string, unknown]) =>
  name === 'inset' ? typeof value === 'boolean' : typeof value === 'number' || typeof value === 'string';

const readByName = new Map<string, Read | undefined>();

export const styleValues: StyleValues = {
  adapt: (style) => withMembers(style, toNative),
  adaptCorners: (style) =>
    withMembers(style, (name, value) => (/^border\w*Radius$/.test(name) ? pointsOf(value, style) : value)),
  adaptNumber: (value) => (typeof value === 'string' ? numberIn(value) : value),
  adaptTextSize: (value) => toTextSize(value) as number | undefined,
};

function toNative(name: string, value: unknown) {
  if (!readByName.has(name)) readByName.set(name, reads.find(([names]) => names.test(name))?.[1]);
  const read = readByName.get(name);
  if (read) return read(value);
  if (!isPlainObject(value)) return value;
  const subStyle = styleValues.adapt(value);
  return name === 'container' ? subStyle : styleValues.adaptCorners(subStyle);
}

/** Half of a side makes a circle, and so does any larger radius. */
function pointsOf(radius: unknown, { width, height }: { width?: unknown; height?: unknown }) {
  const percentage = percentageIn(radius);
  if (percentage === undefined) return radius;
  if (typeof width === 'number' && typeof height === 'number') return (Math.min(width, height) * percentage) / 100;
  return onlyIf(percentage >= 50, 9999);
}

/** The same object if each member stays as it is. A member that comes to nothing is left out. */
function withMembers<Style extends object>(style: Style, read: (name: string, value: unknown) => unknown): Style {
  let adapted = style;
  for (const name in style) {
    const native = read(name, style[name]);
    if (native === style[name]) continue;
    if (adapted === style) adapted = { ...style };
    if (native === undefined) delete adapted[name];
    else adapted[name] = native as Style[typeof name];
  }
  return adapted;
}

function onlyIf(isSound: boolean, value: unknown) {
  return isSound ? value : undefined;
}

function numberIn(text: string) {
  return /^\s*-?\d*\.?\d+(px)?\s*$/.test(text) ? parseFloat(text) : undefined;
}

function percentageIn(value: unknown) {
  return typeof value === 'string' && /^\s*\d*\.?\d+%\s*$/.test(value) ? parseFloat(value) : undefined;
}
