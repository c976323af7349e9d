import type { Annotated } from './Annotated';

/** The property's colour, else the record's. The server writes black as a lone "#". */
export function annotatedColor(name: 'foregroundColor' | 'backgroundColor', record: Annotated, property: Annotated) {
  const color = property?.[name] || record?.[name] || undefined;
  return color === '#' ? '#000' : color;
}
