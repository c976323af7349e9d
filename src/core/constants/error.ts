/**
 * Names for soft and hard errors, and for a modal state.
 */
export const error = {
  errorTypes: { soft: 'SOFT', hard: 'HARD' },
  MODAL_STATE: 'MODAL_STATE',
} as const;
