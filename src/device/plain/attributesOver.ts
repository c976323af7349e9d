import type { CSSProperties } from 'react';
import { StyleSheet } from 'react-native';
import { ownSheet } from './ownSheet';

interface Attributes {
  className: string;
  style?: CSSProperties;
}

/** Styles that expressions work out can differ without end. Those that come after so many are worked out each time. */
const MOST_STYLES = 2000;

/** In a browser `StyleSheet` is also the function that turns styles into class names and what is left over. */
const resolve = StyleSheet as unknown as (styles: unknown[]) => [string, CSSProperties | null];

/**
 * Turns a style that lies over a base into an element's attributes. Rows and fields repeat a few styles hundreds of
 * times, often as new objects, so each content is worked out once and becomes a class. A style must never change.
 */
export function attributesOver(base: object | ((content: string) => object)) {
  const byContent = new Map<string, Attributes>();
  const byObject = new WeakMap<object, Attributes>();

  const workOut = (style: object) => {
    const content = JSON.stringify(style);
    let attributes = byContent.get(content);
    if (attributes) return attributes;
    const [className, rest] = resolve([typeof base === 'function' ? base(content) : base, style]);
    if (byContent.size >= MOST_STYLES) return { className, style: rest ?? undefined };
    attributes = { className: rest ? `${className} ${ownSheet.classOf(rest)}` : className };
    byContent.set(content, attributes);
    return attributes;
  };

  return (given: object | '' | false | null | undefined): Attributes => {
    const style = given || noStyle;
    // Lists of styles are made anew at each drawing.
    if (Array.isArray(style)) return workOut(style);
    let attributes = byObject.get(style);
    if (!attributes) byObject.set(style, (attributes = workOut(style)));
    return attributes;
  };
}

const noStyle = {};
