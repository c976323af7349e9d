/*
 * Stacks the first two views in a column, or hands a lone view to the single layout.
 */
import type { GridLayoutProps } from '@/quarl/platform/LayoutComponents';
import { SingleFormLayout } from './SingleFormLayout';
import { Split } from './Split';

/** Two views, one above the other. */
export function VerticalFormLayout({ formElements = [] }: GridLayoutProps) {
  const [top, bottom] = formElements;
  // An empty list still reaches the split, with both halves undefined.
  if (formElements.length === 1) return <SingleFormLayout formElement={top} />;
  return <Split direction="column" first={top} second={bottom} />;
}
