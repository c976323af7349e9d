/** An object's members as XML elements; a list stands for its entries one after the other. */
export function xml(content: unknown): string {
  if (Array.isArray(content)) return content.map(xml).join('');
  if (typeof content !== 'object')
    return `${content as string | number | boolean}`.replace(/&/g, '&amp;').replace(/</g, '&lt;');
  return Object.entries(content ?? {})
    .map(([name, inner]) => `<${name}>${xml(inner)}</${name}>`)
    .join('');
}
