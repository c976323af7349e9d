import type { GridLayoutProps } from '@/quarl/platform/LayoutComponents';
import { Split } from './Split';

/** One view to the left of two. */
export function ThreeOneLeftFormLayout({ formElements = [] }: GridLayoutProps) {
  const [left, top, bottom] = formElements;
  return <Split direction="row" first={left} second={<Split direction="column" first={top} second={bottom} />} />;
}
