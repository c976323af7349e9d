import { isValidElement, type ReactNode } from 'react';
import { BoxNode } from '@/quarl/nodes/BoxNode';
import { IteratorNode } from '@/quarl/nodes/IteratorNode';
import { LabelNode } from '@/quarl/nodes/LabelNode';
import { RefNode } from '@/quarl/nodes/RefNode';
import { TableNode } from '@/quarl/nodes/TableNode';
import { TextNode } from '@/quarl/nodes/TextNode';
import { WhenNode } from '@/quarl/nodes/WhenNode';

interface Holder {
  children?: ReactNode;
  elseChildren?: ReactNode;
  rows?: ReactNode;
}

const plainKinds = new Set<unknown>([BoxNode, IteratorNode, LabelNode, RefNode, TableNode, TextNode, WhenNode]);

/**
 * How many nodes stand in this content; no end of them when one is more than layout and text. Pictures, maps and lists
 * ask the server for something, and "Edit" changes every field that is drawn.
 */
export function countNodes(content: ReactNode): number {
  if (Array.isArray(content)) return content.reduce<number>((sum, each) => sum + countNodes(each), 0);
  if (!isValidElement<Holder>(content)) return 0;
  if (!plainKinds.has(content.type)) return Infinity;
  const { children, elseChildren, rows } = content.props;
  return 1 + countNodes([children, elseChildren, rows]);
}
