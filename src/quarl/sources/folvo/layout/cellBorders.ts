/*
 * Draws the borders of a cell as thin filled boxes. Each side starts as a line without thickness
 * on the outline; it is then moved out by half its thickness and lengthened by all of it, which
 * covers the corners. In a cell 150 wide, a right border of 4 has left 148. A side whose thickness
 * is absent or 0 gives no box.
 */
import type { QuarlNodeData } from '@/quarl/document/types';
import { box } from '@/quarl/sources/folvo/box';
import type { Size } from '@/quarl/sources/folvo/ConversionContext';
import type { FolvoElement } from '@/quarl/sources/folvo/FolvoElement';

/** The edges of a cell, each centred on its outline so that neighbours share one line. */
export function cellBorders(cell: FolvoElement, { width, height }: Size) {
  const backgroundColor = cell.color('BorderColor') ?? 'black';
  const lines = {
    Top: { left: 0, top: 0, width, height: 0 },
    Left: { left: 0, top: 0, width: 0, height },
    Bottom: { left: 0, top: height, width, height: 0 },
    Right: { left: width, top: 0, width: 0, height },
  };
  return Object.entries(lines).flatMap<QuarlNodeData>(([side, line]) => {
    const thickness = cell.floatAt(`BorderWidths/${side}`);
    if (!thickness) return [];
    const place = {
      left: line.left - thickness / 2,
      top: line.top - thickness / 2,
      width: line.width + thickness,
      height: line.height + thickness,
    };
    return box({ position: 'absolute', ...place, backgroundColor }, []);
  });
}
