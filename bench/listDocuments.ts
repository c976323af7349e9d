import type * as wire from '@/sdk/wire';
import { documentOf, fill } from './toDocument';

const line = (first: string, ...others: string[]) => ({
  box: {
    style: { 'flex-direction': 'row', flex: 1 },
    children: [
      { property: { name: first, style: { flex: 2, 'font-size': 13, 'font-weight': 'bold' } } },
      ...others.map((name) => ({ property: { name, style: { flex: 1, 'font-size': 13 } } })),
    ],
  },
});

/** The hand-written page's row, value for value. */
const row = {
  box: {
    style: { height: 56, padding: 8 },
    children: [line('title', 'amount', 'state'), line('code', 'place', 'due')],
  },
};

/** The view's own document for each presentation of a list. Without one, a phone held upright shows compact rows. */
export const listDocuments: Record<string, wire.Json | undefined> = {
  compact: undefined,
  grid: documentOf('view', { list: { type: 'grid', style: fill } }),
  default: documentOf('view', { list: { type: 'default', style: fill, children: [row] } }),
};
