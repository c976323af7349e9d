/** The area that is out of reach for a time, and what is to have the focus afterwards. */
let area: Element | undefined;
let holder: HTMLElement | undefined;

/** In a browser nothing in there can take the focus meanwhile. What had it, or asks for it now, gets it at the end. */
export const heldFocus = {
  holdIn(covered: Element) {
    area = covered;
    const { activeElement } = document;
    if (!(activeElement instanceof HTMLElement) || !area.contains(activeElement)) return;
    holder = activeElement;
    holder.blur();
  },

  giveBack() {
    const { element } = heldFocus;
    area = undefined;
    if (element === holder) holder?.focus({ preventScroll: true });
    holder = undefined;
  },

  /** What has the focus, or will have it. */
  get element() {
    const { activeElement } = document;
    const isNowhere = activeElement === null || activeElement === document.body;
    return isNowhere && holder?.isConnected ? holder : activeElement;
  },

  give(element: HTMLElement) {
    if (area?.contains(element)) holder = element;
    else element.focus({ preventScroll: true });
  },
};
