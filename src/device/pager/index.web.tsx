/*
 * Shows pages side by side in a scrolling element and reports swipes to the owner, who holds
 * `index`. The layout effect scrolls to that page and notes the width it used. `follow` then reads
 * each scroll event, and reports either the page being approached or the one come to rest.
 */
import { type CSSProperties, type UIEvent, useLayoutEffect, useRef, useState } from 'react';
import { approachedPage } from './approachedPage';
import type { PagerProps } from './types';

/** The browser's own scroll snapping does the swiping. */
export function Pager({ index, onIndex, onApproach, children }: PagerProps) {
  const scroller = useRef<HTMLDivElement>(null);
  const alignedWidth = useRef(0);
  const [isMoving, setIsMoving] = useState(false);

  // Runs before the browser paints, so a new `index` does not first show the old page.
  useLayoutEffect(() => {
    const element = scroller.current;
    if (!element) return;
    const align = () => {
      alignedWidth.current = element.clientWidth;
      element.scrollLeft = index * element.clientWidth;
    };
    align();
    // A resize changes where each page begins, so the current one is aligned again for the new
    // width.
    const resizes = new ResizeObserver(align);
    resizes.observe(element);
    return () => resizes.disconnect();
  }, [index]);

  const follow = ({ currentTarget: { scrollLeft, scrollWidth, clientWidth } }: UIEvent) => {
    // A window that changes its size scrolls too, and that is no swipe.
    if (!clientWidth || clientWidth !== alignedWidth.current) return;
    // With three pages, 600 of a scroll width of 1200 is position 1.5.
    const position = (scrollLeft / scrollWidth) * children.length;
    // Less than two pixels off a page counts as rest, so a slightly uneven scroll position still
    // ends the swipe.
    const isAtRest = Math.abs(position - Math.round(position)) * clientWidth < 2;
    // While a swipe moves, the neighbours must be visible. At rest they are hidden again.
    setIsMoving(!isAtRest);
    if (isAtRest) onIndex(Math.round(position));
    else onApproach(approachedPage(position, index));
  };

  return (
    <div ref={scroller} onScroll={follow} style={scrollerStyle}>
      {children.map((page, position) => (
        <div
          key={page.key}
          inert={position !== index}
          style={{ ...pageStyle, visibility: isMoving || position === index ? undefined : 'hidden' }}
        >
          {page}
        </div>
      ))}
    </div>
  );
}

const scrollerStyle: CSSProperties = {
  display: 'flex',
  flex: 1,
  minHeight: 0,
  overflowX: 'auto',
  overflowY: 'hidden',
  overscrollBehaviorX: 'contain',
  scrollSnapType: 'x mandatory',
  scrollbarWidth: 'none',
};

const pageStyle: CSSProperties = {
  display: 'flex',
  flexDirection: 'column',
  flex: '0 0 100%',
  minWidth: 0,
  scrollSnapAlign: 'start',
  scrollSnapStop: 'always',
};
