import type { CSSProperties } from 'react';
import { StyleSheet } from 'react-native';
import type { Plain } from './types';

const create = StyleSheet.create as <Name extends string>(styles: Record<Name, CSSProperties>) => Record<Name, object>;

/** Bare elements. The library's own views cost several times as much, and each is a layer that a scroll goes through. */
export const plain: Plain = {
  View: ({ role, style, children }) => (
    <div role={role} {...attributesOf(styles.view, style)}>
      {children}
    </div>
  ),
  Text: ({ style, numberOfLines, children }) => (
    <div
      dir="auto"
      {...attributesOf(styles.uninherited$raw, styles.text, numberOfLines && clampedTo(numberOfLines), style)}
    >
      {children}
    </div>
  ),
  ...create({
    stack: { display: 'block' },
    layer: { position: 'relative', zIndex: 0, minHeight: 0, alignContent: 'flex-start' },
    sealed: { contain: 'content' },
  }),
};

/** In a browser `StyleSheet` is also the function that turns styles into class names. */
const resolve = StyleSheet as unknown as (styles: unknown[]) => [string, CSSProperties | null];

function attributesOf(...styles: unknown[]) {
  const [className, style] = resolve(styles);
  return { className, style: style ?? undefined };
}

const box = { boxSizing: 'border-box', minWidth: 0, borderStyle: 'solid', borderWidth: 0 } as const;
const styles = create({
  view: { ...box, display: 'flex', flexDirection: 'column', flexShrink: 0 },
  // Or a text would look like the button around it. A "$raw" class also holds beneath the theme's alignment "auto",
  // which a browser does not know.
  uninherited$raw: { color: 'black', textAlign: 'start' },
  text: { ...box, fontFamily: 'System', fontSize: 14, whiteSpace: 'pre-wrap', wordWrap: 'break-word' },
});

const clamps: object[] = [];
const clampedTo = (lines: number) =>
  (clamps[lines] ??= create({
    clamp: { display: '-webkit-box', WebkitBoxOrient: 'vertical', WebkitLineClamp: lines, overflow: 'clip' },
  }).clamp);
