/*
 * Slides one page over another and puts their inline styles back at the end. Each slide first
 * borrows the styles of both elements, then sets the stacking order, then asks for an animation
 * whose end returns the styles and calls onComplete. The loans map is shared between slides, so
 * one that starts during another still knows the styles from before either.
 */
import type { ElementAnimation } from '@/device/pageElements/types';
import { animateElement, easings } from '../animation';
import type { CoreContext } from '../context';

type Pages = CoreContext<
  { initialPayload: object; getStyle(page: { payload: object }): object },
  { nextPage: unknown }
> & {
  payload?: object;
  getPage?: (payload?: object) => unknown;
  getStyle?: (payload?: object) => object;
};

type Slide = CoreContext<{ duration: number }> & {
  currentEl: HTMLElement;
  nextEl: HTMLElement;
  onComplete?: () => void;
};

const styles = { duration: 500, easing: easings.easeOutExpo, opacityFadeOut: 0.5, opacityFadeIn: 1 };

export const pavTransitionCore = {
  animateElement,
  styles,
  animateSlideHorizontalForward,
  animateSlideHorizontalBack,

  // For documents and products that build on this; nothing here calls these.
  getInitialState: ({ props, getPage, getStyle }: Pages) => ({
    currentPage: getPage?.(props?.initialPayload),
    nextPage: undefined,
    style: getStyle?.(props?.initialPayload) ?? {},
  }),
  getIsNextPageVisible: ({ state }: Pages) => !!state?.nextPage,
  getStyle: ({ props, payload = {} }: Pages) => props?.getStyle?.({ payload }) ?? {},
  reset({ props, getPage, getStyle }: Pages) {
    const payload = props?.initialPayload ?? {};
    return { currentPage: getPage?.(payload), style: getStyle?.(payload) };
  },
  animate({ type = 'forward', ...slide }: Slide & { type?: 'forward' | 'back' }) {
    if (type === 'back') animateSlideHorizontalBack(slide);
    else animateSlideHorizontalForward(slide);
  },
};

function animateSlideHorizontalForward(slide: Slide): void {
  const onComplete = borrowStyles(slide);
  slide.currentEl.style.zIndex = '1';
  // The next page is put outside on the right before the animation starts, and above the present
  // one, which stays in place beneath it.
  Object.assign(slide.nextEl.style, { transform: 'translateX(100%)', zIndex: '2' });
  const opacity = [styles.opacityFadeOut, styles.opacityFadeIn] as const;
  move(slide, { element: slide.nextEl, styles: { translateX: ['100%', 0], opacity }, onComplete });
}

function animateSlideHorizontalBack(slide: Slide): void {
  const onComplete = borrowStyles(slide);
  // Going back, the present page lies on top and moves off to the right, uncovering the next one.
  slide.currentEl.style.zIndex = '2';
  slide.nextEl.style.zIndex = '1';
  const opacity = [styles.opacityFadeIn, styles.opacityFadeOut] as const;
  move(slide, { element: slide.currentEl, styles: { translateX: [0, '100%'], opacity }, onComplete });
}

function move({ props }: Slide, animation: Omit<ElementAnimation, 'duration' | 'easing'>) {
  // A duration of 0 is kept; only null and undefined fall back to 500.
  pavTransitionCore.animateElement({
    ...animation,
    duration: props?.duration ?? styles.duration,
    easing: styles.easing,
  });
}

/** The own styles of the elements that are sliding. */
const loans = new WeakMap<HTMLElement, { cssText: string }>();

/** Gives the end of a slide, at which both elements have their own styles back, unless a later slide has taken them. */
function borrowStyles({ currentEl, nextEl, onComplete }: Slide) {
  const givingBack = [currentEl, nextEl].map(borrowStyle);
  return () => {
    for (const giveBack of givingBack) giveBack();
    onComplete?.();
  };
}

function borrowStyle(element: HTMLElement) {
  // During a running slide the element's style already holds that slide's changes, so the text is
  // copied from the earlier loan. A new object is made each time, since its identity marks the
  // latest slide.
  const loan = { cssText: (loans.get(element) ?? element.style).cssText };
  loans.set(element, loan);
  element.style.cssText = loan.cssText;
  return () => {
    // A later slide has the element now; restoring here would wipe the styles it is using.
    if (loans.get(element) !== loan) return;
    loans.delete(element);
    element.style.cssText = loan.cssText;
  };
}
