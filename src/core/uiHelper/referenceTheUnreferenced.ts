/** Marks store values that an observer reads only to be drawn again when they change. */
export function referenceTheUnreferenced(..._values: unknown[]) {}
