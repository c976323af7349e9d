import { pageElements } from '@/device/pageElements';

/** Control points of cubic Bézier curves: x1, y1, x2, y2. */
export const easings = {
  easeInOutQuad: [0.455, 0.03, 0.515, 0.955],
  easeOutExpo: [0.19, 1, 0.22, 1],
} as const;

/** A core that animates calls its own member of this name, so that a host can put another in its place. */
export const animateElement = pageElements.animate;

/** How long a panel takes to open or close, in milliseconds. */
export const PANEL_DURATION = 250;
