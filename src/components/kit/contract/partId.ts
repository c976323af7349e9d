/** The test id of one part of a control; none when the control has none. */
export const partId = (testID: string | undefined, part: string) => (testID ? `${testID}__${part}` : undefined);
