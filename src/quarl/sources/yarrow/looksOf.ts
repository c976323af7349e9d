/*
 * Sorts an element's attributes into looks for its box and looks for its text. A name decides
 * where a value goes and which form it must have, and names that fit no pattern, such as those of
 * actions, are passed over.
 */
import type { Attributes } from './YarrowElement';

export type Looks = Record<string, string | number>;

const SIDES = '(Top|Right|Bottom|Left)?';
const BOX_LENGTH = new RegExp(
  `^(width|height|(min|max)(Width|Height)|(margin|padding)(Horizontal|Vertical|${SIDES})|border${SIDES}Width|borderRadius|gap|opacity|flexGrow|flexShrink)$`,
);
const BOX_WORD = /^(backgroundColor|borderColor|alignItems|alignSelf|justifyContent|flexWrap)$/;
const TEXT_NUMBER = /^(fontSize|numberOfLines)$/;
const TEXT_WORD = /^(color|fontWeight|fontStyle|textAlign)$/;

/** The styles of an element's box and of its text. A value that a device could not draw is left out. */
export function looksOf(attributes: Attributes, isInRow: boolean) {
  const box: Looks = {};
  const text: Looks = {};
  for (const [name, written = ''] of Object.entries(attributes)) {
    const value = written.trim();
    // A brace left in the value means that a constant was not found, so the look is dropped rather
    // than drawn wrongly.
    if (!value || value.includes('{')) continue;
    // Has to come before the lengths, where "fill" would be dropped as neither a number nor a
    // percentage.
    if (value === 'fill' && (name === 'width' || name === 'height')) Object.assign(box, filling(name, isInRow));
    else if (BOX_LENGTH.test(name)) put(box, name, numberOf(value) ?? percentageOf(value));
    else if (BOX_WORD.test(name)) box[name] = wordOf(name, value);
    else if (TEXT_NUMBER.test(name)) put(text, name, numberOf(value));
    else if (TEXT_WORD.test(name)) text[name] = wordOf(name, value);
    else if (name === 'bold') text.fontWeight = value === 'true' ? 'bold' : 'normal';
    else if (name === 'italic') text.fontStyle = value === 'true' ? 'italic' : 'normal';
  }
  return { box, text };
}

function put(looks: Looks, name: string, value?: string | number) {
  if (value !== undefined) looks[name] = value;
}

/**
 * Along the parent's direction the element grows, across it the element stretches. In a row a
 * filling width also starts from a basis of 0, so that filling neighbours share the room evenly
 * whatever they contain.
 */
const filling = (extent: 'width' | 'height', isInRow: boolean): Looks =>
  (extent === 'width') === isInRow
    ? { flexGrow: 1, flexShrink: 1, ...(isInRow && { flexBasis: 0 }) }
    : { alignSelf: 'stretch' };

/**
 * Reads "4px" as 4 and ".5" as 0.5, and gives undefined for "big".
 */
const numberOf = (value: string) => (/^-?(\d+(\.\d+)?|\.\d+)(px)?$/.test(value) ? Number.parseFloat(value) : undefined);

const percentageOf = (value: string) => (/^\d+(\.\d+)? ?%$/.test(value) ? value.replace(' ', '') : undefined);

/** Devices know colour names in lower case only, and "start" and "end" of boxes only with their prefix. */
function wordOf(name: string, value: string) {
  const word = value.toLowerCase();
  // Text alignment keeps its bare "start" and "end", while alignSelf="end" becomes flex-end.
  return name !== 'textAlign' && (word === 'start' || word === 'end') ? `flex-${word}` : word;
}
