/** A "Back" that comes so soon was meant for the page beneath, and nobody has read the alert. */
export const UNSEEN_MILLIS = 400;
