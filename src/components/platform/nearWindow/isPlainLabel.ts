import { isValidElement, type ReactNode } from 'react';
import { definesReferences } from '@/quarl/engine/QuarlElementGenerator';
import { PropertyScope } from '@/quarl/nodes/iteration/PropertyScope';
import { BoxNode } from '@/quarl/nodes/BoxNode';
import { LabelNode } from '@/quarl/nodes/LabelNode';

/** Whether all that these elements draw is labels: quick to draw, and drawn twice without harm. */
export function isPlainLabel(content: ReactNode): boolean {
  if (Array.isArray(content)) return content.every(isPlainLabel);
  if (!isValidElement<{ children?: ReactNode }>(content)) return true;
  if (definesReferences(content)) return false;
  if (content.type === LabelNode) return true;
  return (content.type === BoxNode || content.type === PropertyScope) && isPlainLabel(content.props.children);
}
