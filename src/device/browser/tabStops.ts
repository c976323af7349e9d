/** What the Tab key goes through in there, in its order. */
export const tabStopsIn = (area: Element) =>
  [...area.querySelectorAll<HTMLElement>('a[href], input, textarea, select, button, iframe, [tabindex]')].filter(
    (element) =>
      element.tabIndex >= 0 && !element.matches(':disabled, [inert] *, [inert]') && element.getClientRects().length > 0,
  );
