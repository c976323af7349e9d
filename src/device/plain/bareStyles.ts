import type { CSSProperties } from 'react';
import { StyleSheet } from 'react-native';

const create = StyleSheet.create as <Name extends string>(styles: Record<Name, CSSProperties>) => Record<Name, object>;

const box = { boxSizing: 'border-box', minWidth: 0, borderStyle: 'solid', borderWidth: 0 } as const;

/** A "$raw" style becomes one class, beneath all others. */
export const bareStyles = create({
  view$raw: { ...box, display: 'flex', flexDirection: 'column', flexShrink: 0 },
  // Without a colour and an alignment of its own, a text would look like the button around it. The alignment also
  // holds beneath the theme's "auto", which a browser does not know.
  text$raw: {
    ...box,
    color: 'black',
    textAlign: 'start',
    font: '14px System',
    whiteSpace: 'pre-wrap',
    wordWrap: 'break-word',
  },
  oneLine: { maxWidth: '100%', overflow: 'hidden', textOverflow: 'ellipsis', whiteSpace: 'nowrap', wordWrap: 'normal' },
  someLines: { maxWidth: '100%', overflow: 'clip', display: '-webkit-box', WebkitBoxOrient: 'vertical' },
  pressable: { cursor: 'pointer', touchAction: 'manipulation' },
  cell: { display: 'contents' },
  stack: { display: 'block' },
  asOnPhone: { minHeight: 0, alignContent: 'flex-start' },
  layer: { position: 'relative', zIndex: 0 },
});
