/*
 * Draws views and texts as bare `div` elements whose attributes come from `attributesOver`. The
 * resolvers are made once for each base style and kept by the module, because each holds its own
 * cache: made during a drawing, they would work out the same styles again and again. Pressing is
 * left to `BarePressable`.
 */
import type { ReactNode } from 'react';
import { attributesOver } from './attributesOver';
import { BarePressable } from './BarePressable';
import { bareStyles as styles } from './bareStyles';
import { leafBaseOf } from './leafBaseOf';
import type { Plain } from './types';

/** Bare elements. The library's own views cost several times as much, and each is a layer that a scroll goes through. */
export const plain: Plain = {
  View: ({ role, style, children }) => viewOf(viewAttributes(style), children, role),
  Box: ({ role, style, children }) => viewOf(boxAttributes(style), children, role),
  Text: ({ style, numberOfLines = 0, children }) => textOf(textAttributesFor(numberOfLines)(style), children),
  // One element will do unless there is a box style or a limit of lines; then the text stands in
  // an element of its own inside the box. A limit of 0 means none.
  Label: ({ containerStyle, style, numberOfLines = 0, children }) =>
    containerStyle || numberOfLines
      ? viewOf(leafBoxAttributes(containerStyle), textOf(textAttributesFor(numberOfLines)(style), children))
      : textOf(leafTextAttributes(style), children),
  Pressable: BarePressable,
  Cell: ({ children }) => viewOf(cellAttributes, children, 'gridcell'),
  stack: styles.stack,
};

type Attributes = ReturnType<typeof viewAttributes>;

const viewOf = ({ className, style }: Attributes, children: ReactNode, role?: string) => (
  <div role={role} className={className} style={style}>
    {children}
  </div>
);

/**
 * With `dir="auto"` the text's own letters decide its direction, and the `start` alignment of the
 * base follows it.
 */
const textOf = ({ className, style }: Attributes, children: ReactNode) => (
  <div dir="auto" className={className} style={style}>
    {children}
  </div>
);

const viewAttributes = attributesOver(styles.view$raw);
/**
 * Cells take no style from outside, so one result serves them all.
 */
const cellAttributes = attributesOver(styles.cell)(undefined);
const boxAttributes = attributesOver([styles.view$raw, styles.asOnPhone, styles.layer]);
/**
 * The base depends on the content of the style: one with `opacity` becomes a layer at once, one
 * with only a colour gets the leaf class.
 */
const leafBoxAttributes = attributesOver((content) => [styles.view$raw, styles.asOnPhone, leafBaseOf(content)]);
const leafTextAttributes = attributesOver((content) => [styles.text$raw, styles.asOnPhone, leafBaseOf(content)]);

/**
 * The index is the number of lines: 0 has no limit, 1 cuts with an ellipsis. Another number, such
 * as 3, gets its resolver at first use and keeps it here.
 */
const byLines = [attributesOver(styles.text$raw), attributesOver([styles.text$raw, styles.oneLine])];
const textAttributesFor = (lines: number) =>
  (byLines[lines] ??= attributesOver([styles.text$raw, styles.someLines, { WebkitLineClamp: lines }]));
