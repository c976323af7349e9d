/*
 * Animates page elements with the browser's own animations and measures its scrollbar. `animate`
 * turns the styles into a start and an end frame, stops older animations of the same styles, sets
 * the end on the element and plays from start to end.
 */
import type { ElementAnimation, PageElements } from './types';

export const pageElements: PageElements = {
  animate({ element, duration, easing, styles, onComplete }) {
    // Must come before the older animations are cancelled: the computed style still holds their
    // present values, so a new movement starts where the old one is.
    const { from, to } = keyframesOf(element, styles);
    // A cancelled animation does not fire `onfinish`, so its `onComplete` stays uncalled.
    for (const older of element.getAnimations()) if (movesAnyOf(older, Object.keys(to))) older.cancel();
    // An animation leaves nothing behind, so the element is given its end at once.
    Object.assign(element.style, to);
    const points = typeof easing === 'string' ? curves[easing] : easing;
    const animation = element.animate([from, to].map(withoutCleared), {
      duration,
      easing: `cubic-bezier(${points.join()})`,
    });
    animation.onfinish = () => onComplete?.();
  },

  getScrollbarWidth() {
    const probe = document.body.appendChild(document.createElement('div'));
    probe.style.cssText = 'position: fixed; width: 100px; overflow: scroll; visibility: hidden';
    // The probe has no border, so the difference is the scrollbar alone, and 0 where scrollbars
    // lie over the content.
    const width = probe.offsetWidth - probe.clientWidth;
    probe.remove();
    return width;
  },

  Element,
};

const curves = {
  easeInOutQuad: [0.455, 0.03, 0.515, 0.955],
  easeInQuad: [0.55, 0.085, 0.68, 0.53],
  easeOutQuad: [0.25, 0.46, 0.45, 0.94],
};

type Frame = Record<string, string>;

function keyframesOf(element: HTMLElement, styles: ElementAnimation['styles']) {
  const present = getComputedStyle(element) as unknown as Frame;
  const from: Frame = {};
  const to: Frame = {};
  for (const [name, value] of Object.entries(styles)) {
    const [start, end] = typeof value === 'object' ? value : [undefined, value];
    write(to, name, end);
    if (start !== undefined) write(from, name, start);
  }
  // A style without a given start begins at its present value. One that is being cleared gets
  // none.
  for (const name in to) if (to[name]) from[name] ??= present[name]!;
  return { from, to };
}

function write(frame: Frame, name: string, value: number | string) {
  const text = typeof value === 'number' && !/^(opacity|scale)/.test(name) ? `${value}px` : `${value}`;
  // Transforms share one property and are joined in order: `translateX` 10 and `scaleX` 0.5 give
  // "translateX(10px) scaleX(0.5) ".
  if (/^(translate|scale)[XY]$/.test(name)) frame.transform = (frame.transform ?? '') + (text && `${name}(${text}) `);
  else frame[name] = text;
}

const withoutCleared = (frame: Frame) => Object.fromEntries(Object.entries(frame).filter(([, text]) => text));

const movesAnyOf = ({ effect }: Animation, names: string[]) =>
  effect instanceof KeyframeEffect && effect.getKeyframes().some((frame) => names.some((name) => name in frame));
