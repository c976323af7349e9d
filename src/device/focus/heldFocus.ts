/** The area that is out of reach for a time, and what is to have the focus afterwards. */
let area: Element | undefined;
let held: { element: HTMLElement; options: FocusOptions } | undefined;

const inPlace = { preventScroll: true };

/** In a browser nothing in there can take the focus meanwhile. What had it, or asks for it now, gets it at the end. */
export const heldFocus = {
  holdIn(covered: Element) {
    area = covered;
    const { activeElement } = document;
    if (!(activeElement instanceof HTMLElement) || !area.contains(activeElement)) return;
    held = { element: activeElement, options: inPlace };
    activeElement.blur();
  },

  giveBack() {
    area = undefined;
    if (held && heldFocus.element === held.element) held.element.focus(held.options);
    held = undefined;
  },

  /** What has the focus, or will have it. */
  get element() {
    const { activeElement } = document;
    const isNowhere = activeElement === null || activeElement === document.body;
    return isNowhere && held?.element.isConnected ? held.element : activeElement;
  },

  give(element: HTMLElement, options: FocusOptions = inPlace) {
    if (area?.contains(element)) held = { element, options };
    else element.focus(options);
  },
};
