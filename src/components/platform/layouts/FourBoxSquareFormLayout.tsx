/*
 * Places up to four form elements from left to right and then down; a missing one leaves its box
 * empty but in place.
 */
import type { GridLayoutProps } from '@/quarl/platform/LayoutComponents';
import { Split } from './Split';

/** Two views above two. */
export function FourBoxSquareFormLayout({ formElements = [] }: GridLayoutProps) {
  const [topLeft, topRight, bottomLeft, bottomRight] = formElements;
  return (
    <Split
      direction="column"
      first={<Split direction="row" first={topLeft} second={topRight} />}
      second={<Split direction="row" first={bottomLeft} second={bottomRight} />}
    />
  );
}
