/*
 * Moves an overlay from the box of a chosen element to the box of its target while one page gives
 * way to another. `updatePage` must run first: it places the overlay on the source box and fades
 * the old page out. `transition` then measures the target, stretches the overlay onto it and fades
 * the new page in. Both need the same source box.
 */
import type { ElementAnimation } from '@/device/pageElements/types';
import { animateElement } from '../animation';
import type { CoreContext } from '../context';

type Box = Pick<DOMRect, 'x' | 'y' | 'left' | 'top' | 'width' | 'height'>;

type Fluid = CoreContext<{ getTargetElement: () => Element | null | undefined }, { sourceElementRect: Box }> & {
  pageWrapperEl: HTMLElement;
  /** Lies over the page while it changes. */
  transitionEl: HTMLElement;
  sourceElementRect?: Box;
  onComplete?: () => void;
};

/**
 * Width and height are 1 because `transition` divides by them.
 */
const noBox: Box = { x: 0, y: 0, left: 0, top: 0, width: 1, height: 1 };

const sourceOf = ({ sourceElementRect, state }: Fluid) => sourceElementRect ?? state?.sourceElementRect ?? noBox;

/** Carries the box of a chosen card or row over into the page that opens from it. */
export const pavFluidTransitionCore = {
  animateElement,

  /** The old page leaves. */
  updatePage(context: Fluid): void {
    const { pageWrapperEl, transitionEl, onComplete } = context;
    const source = sourceOf(context);
    for (const name of ['left', 'top', 'width', 'height'] as const) transitionEl.style[name] = `${source[name]}px`;
    // Scaling from the top left corner keeps that corner fixed, so moving it by the difference of
    // the corners lands exactly on the target.
    Object.assign(transitionEl.style, { opacity: '0', transform: 'none', transformOrigin: 'top left' });
    // `onComplete` hangs on the longer of the two fades, 400 against 300 ms.
    fade([0, 1], { element: transitionEl, duration: 400, easing: 'easeInQuad', onComplete });
    fade([1, 0], { element: pageWrapperEl, duration: 300, easing: 'easeInQuad' });
  },

  /** The new page arrives. */
  transition(context: Fluid): void {
    const { props, pageWrapperEl, transitionEl } = context;
    const source = sourceOf(context);
    // Without a target element the overlay grows to the whole page wrapper. A source 100 wide and
    // a target 800 wide give a scale of 8.
    const target = (props?.getTargetElement?.() ?? pageWrapperEl)?.getBoundingClientRect() ?? noBox;
    pavFluidTransitionCore.animateElement({
      element: transitionEl,
      duration: 200,
      easing: 'easeInOutQuad',
      styles: {
        translateX: [0, target.x - source.x],
        translateY: [0, target.y - source.y],
        scaleX: [1, target.width / source.width],
        scaleY: [1, target.height / source.height],
      },
      // The new page appears only after the overlay has arrived.
      onComplete() {
        fade([0, 1], { element: pageWrapperEl, duration: 300, easing: 'easeOutQuad' });
        fade([1, 0], { element: transitionEl, duration: 400, easing: 'easeOutQuad' });
      },
    });
  },
};

/**
 * Looks the function up on the exported object at each call, so replacing it there reaches the
 * fades too.
 */
function fade(opacity: [number, number], animation: Omit<ElementAnimation, 'styles'>) {
  pavFluidTransitionCore.animateElement({ ...animation, styles: { opacity } });
}
