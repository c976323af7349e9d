/** How a redirection wants its dialog shown. */
export const displayHints = {
  HINT_DIALOG: 'DIALOG',
  HINT_NO_VIEW: 'NO_VIEW',
  HINT_IN_COMPONENT: 'IN_COMPONENT',
} as const;
