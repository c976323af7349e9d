/**
 * Makes a new style per call for a column that grows and shrinks with its parent.
 */
export const fillingColumn = () => ({ 'flex-direction': 'column', 'flex-grow': 1, 'flex-shrink': 1 });
