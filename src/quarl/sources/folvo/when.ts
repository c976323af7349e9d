/*
 * Wraps a node in a condition, with an optional node for when it fails.
 */
import type { QuarlNodeData } from '@/quarl/document/types';

export const when = (expr: string, shown: QuarlNodeData, otherwise?: QuarlNodeData): QuarlNodeData => ({
  when: { assert: { expr }, children: [shown], 'else-children': otherwise && [otherwise] },
});
