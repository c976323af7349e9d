/** Well-formed markup that is not of our dialect. */
export class UnknownMarkup extends Error {}
