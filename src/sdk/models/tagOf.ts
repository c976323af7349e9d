/** The type tag of a wire object or model; nothing for any other value. */
export function tagOf(value: unknown): string | undefined {
  if (typeof value !== 'object' || value === null || !('type' in value)) return undefined;
  return typeof value.type === 'string' ? value.type : undefined;
}

export const hasTag =
  <Model extends { type: string }>(tag: Model['type']) =>
  (value: unknown): value is Model =>
    tagOf(value) === tag;
