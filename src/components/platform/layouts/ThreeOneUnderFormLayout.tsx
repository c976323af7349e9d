/*
 * Puts a row of the first two views above the third, by nesting one split in another.
 */
import type { GridLayoutProps } from '@/quarl/platform/LayoutComponents';
import { Split } from './Split';

/** One view below two. */
export function ThreeOneUnderFormLayout({ formElements = [] }: GridLayoutProps) {
  const [left, right, bottom] = formElements;
  return <Split direction="column" first={<Split direction="row" first={left} second={right} />} second={bottom} />;
}
