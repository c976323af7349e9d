/*
 * Nests a column of the first two views in the left half of a row; the third fills the right.
 */
import type { GridLayoutProps } from '@/quarl/platform/LayoutComponents';
import { Split } from './Split';

/** One view to the right of two. */
export function ThreeOneRightFormLayout({ formElements = [] }: GridLayoutProps) {
  const [top, bottom, right] = formElements;
  return <Split direction="row" first={<Split direction="column" first={top} second={bottom} />} second={right} />;
}
