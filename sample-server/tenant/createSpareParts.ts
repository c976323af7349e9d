/*
 * Makes 5000 parts by arithmetic on the index, the same at each call. Stock lies between 1 and 240
 * except for SP-14321, which has 0, and prices run from 2.50 to at most 482.49.
 */
import type { Row } from '../declare';
import { cycle } from './cycle';

/** Exactly one part is out of stock, and none is on order. */
export const createSpareParts = (): Row[] =>
  Array.from({ length: 5000 }, (_, index) => ({
    id: `SP-${10001 + index}`,
    number: `SP-${10001 + index}`,
    name: `${cycle(kinds, index)} ${cycle(sizes, index)} mm`,
    stock: index === 4320 ? 0 : 1 + ((index * 37 + 11) % 240),
    shelf: `${cycle(['A', 'B', 'C', 'D'], index)}-${10 + (index % 83)}`,
    price: (250 + ((index * 613) % 48_000)) / 100,
    isOnOrder: false,
  }));

/**
 * Seven kinds and eleven sizes share no factor, so a name comes back after 77 parts.
 */
const kinds = ['Ball bearing', 'Shaft seal', 'Gasket', 'Gate valve', 'Oil filter', 'V-belt', 'Coupling'];
const sizes = [12, 16, 20, 25, 32, 40, 50, 65, 80, 100, 125];
