/*
 * Splits its area into a top part and a row of two, taking the views as top, left, right.
 */
import type { GridLayoutProps } from '@/quarl/platform/LayoutComponents';
import { Split } from './Split';

/** One view above two. */
export function ThreeOneOverFormLayout({ formElements = [] }: GridLayoutProps) {
  const [top, left, right] = formElements;
  return <Split direction="column" first={top} second={<Split direction="row" first={left} second={right} />} />;
}
