/** These travel with a redirection to the page's transition handler. */
export const transitionModifiers = {
  OPEN_IN_TAB: 'OPEN_IN_TAB',
  OPEN_IN_MODAL: 'OPEN_IN_MODAL',
} as const;
