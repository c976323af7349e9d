import type { QuarlNodeData } from '@/quarl/document/types';

/** A box that lets its content stand out unless its style says otherwise. */
export const box = (style: object, children: QuarlNodeData[]): QuarlNodeData => ({
  box: { style: { overflow: 'visible', ...style }, children },
});
