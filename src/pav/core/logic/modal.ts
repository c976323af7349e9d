/*
 * Builds modal cores: objects that pass clicks to the owner's callbacks and move an overlay and a
 * window between an open and a closed look. createModalCore joins the members of its caller to the
 * shared ones, and each look can be reached by animation or set at once. The elements come in with
 * each call, so a core holds none of them.
 */
import { animateElement, easings, PANEL_DURATION } from '../animation';
import type { CoreContext, CoreEvent, WithEvent } from '../context';

type Modal = CoreContext<{
  isContentPadded: boolean;
  isOpen: boolean;
  onCancel: () => void;
  onClickOutside: (e?: CoreEvent) => void;
  onSubmit: () => void;
}>;

interface Elements {
  overlayEl: HTMLElement;
  windowEl: HTMLElement;
}

interface Look {
  opacity: number;
  marginTop: number;
}

export const modalEnds = {
  overlayOpacityClosed: 0,
  overlayOpacityOpen: 0.5,
  windowMarginTopClosed: 2000,
  windowMarginTopOpen: 0,
};

/** How far below its place a closed window lies. */
export const calculateMarginTop = ({ screenHeight = 0 }: { screenHeight?: number }) =>
  Math.max(2 * screenHeight, modalEnds.windowMarginTopClosed);

/** The core of a modal in a page. `PavModal` has one of its own, with another curve. */
export const pavModalCore = createModalCore(easings.easeInOutQuad, {
  styles: { ...modalEnds, easing: easings.easeInOutQuad, duration: PANEL_DURATION },
  calculateMarginTop,
  handleClickOutside: ({ props, e }: Modal & WithEvent) => props?.onClickOutside?.(e),
});

export function createModalCore<Members extends object>(easing: readonly number[], ownMembers: Members) {
  // The caller's members go in first, so a shared member of the same name wins.
  const core = {
    ...ownMembers,
    animateElement,
    handleCancel: ({ props }: Modal) => props?.onCancel?.(),
    handleSubmit: ({ props }: Modal) => props?.onSubmit?.(),

    // For documents and products that build on this; nothing here calls these.
    getClassMap: ({ props }: Modal) => ({
      'pav-modal--open': !!props?.isOpen,
      'pav-modal--padded-content': props?.isContentPadded ?? true,
    }),
    runOpenAnimation: (elements: Elements) => run(elements, openLook),
    runCloseAnimation: (elements: Elements) => run(elements, closedLook()),
    setOpenStyles: (elements: Elements) => set(elements, openLook),
    setClosedStyles: (elements: Elements) => set(elements, closedLook()),
  };

  // Looks animateElement up on core at each call, so a replacement assigned to the returned object
  // takes effect.
  function run({ overlayEl, windowEl }: Elements, { opacity, marginTop }: Look): void {
    core.animateElement({ element: overlayEl, easing, duration: PANEL_DURATION, styles: { opacity } });
    core.animateElement({ element: windowEl, easing, duration: PANEL_DURATION, styles: { marginTop } });
  }

  return core;
}

function set({ overlayEl, windowEl }: Elements, { opacity, marginTop }: Look) {
  overlayEl.style.opacity = `${opacity}`;
  // The inline style needs a unit, while run hands the bare number to the animation.
  windowEl.style.marginTop = `${marginTop}px`;
}

const openLook = { opacity: modalEnds.overlayOpacityOpen, marginTop: modalEnds.windowMarginTopOpen };

/**
 * A function, because the window height may change between calls: 800 gives max(1600, 2000) =
 * 2000, and 1200 gives 2400. Without a height the default of 0 gives 2000.
 */
const closedLook = () => ({
  opacity: modalEnds.overlayOpacityClosed,
  marginTop: calculateMarginTop({ screenHeight: globalThis.innerHeight }),
});
