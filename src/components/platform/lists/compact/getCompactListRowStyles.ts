/**
 * Gives compact rows an empty wrapper style as the base for the document's.
 */
export const getCompactListRowStyles = () => ({ rowWrapper: {} });
