import type { FolvoElement } from '@/quarl/sources/folvo/FolvoElement';

/** The columns or the rows of a grid. Those without a size share what the others leave of the parent. */
export function readTracks(grid: FolvoElement, path: string, parentSize: number) {
  const sizes = grid.floatArrayAt(path, parentSize);
  if (!sizes.length) throw new Error(`A Grid has no ${path} element`);
  const taken = sizes.reduce((sum: number, size = 0) => sum + size, 0);
  const share = Math.max(parentSize - taken, 0) / sizes.filter((size) => size === undefined).length;

  let total = 0;
  const tracks = sizes.map((size = share) => {
    const start = total;
    total += size;
    return { start, size };
  });
  return { total, at: (index: number) => tracks[index] ?? { start: total, size: 0 } };
}
