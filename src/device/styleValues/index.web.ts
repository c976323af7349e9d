import type { StyleValues } from './types';

export const styleValues: StyleValues = { adapt: (style) => style, adaptNumber: (value) => value };
