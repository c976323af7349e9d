/** A number counts pixels, but for opacity and scales. */
type StyleValue = number | string;

export interface ElementAnimation {
  element: HTMLElement;
  /** In milliseconds. */
  duration: number;
  /** A name, or the four control values of a cubic Bézier curve. */
  easing: 'easeInOutQuad' | 'easeInQuad' | 'easeOutQuad' | readonly number[];
  /**
   * For each style, and for `translateX`, `translateY`, `scaleX` and `scaleY`, its end or its start and end. The empty
   * text clears the style.
   */
  styles: Record<string, StyleValue | readonly [start: StyleValue, end: StyleValue]>;
  /** Not called for an animation that a later one has taken over. */
  onComplete?: () => void;
}

/** What only the elements of a browser's page can do. */
export interface PageElements {
  animate: (animation: ElementAnimation) => void;
  getScrollbarWidth: () => number;
  Element: typeof Element | undefined;
}
