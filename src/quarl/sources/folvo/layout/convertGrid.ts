/*
 * Lays a grid's cells out as absolutely positioned boxes. The tracks turn a cell's column and row
 * into a place, and that place is in turn the parent size for whatever the cell holds. A grid
 * inside a cell comes back through the same function, so nesting recurses to any depth.
 */
import type { QuarlNodeData } from '@/quarl/document/types';
import { box } from '@/quarl/sources/folvo/box';
import { convertControl } from '@/quarl/sources/folvo/controls/convertControl';
import type { ConversionContext, Size } from '@/quarl/sources/folvo/ConversionContext';
import type { FolvoElement } from '@/quarl/sources/folvo/FolvoElement';
import { cellBorders } from './cellBorders';
import { readTracks } from './readTracks';

/** A grid's node, and how far down it reaches in the page or cell that holds it. */
export function convertGrid(grid: FolvoElement, parent: Size, context: ConversionContext) {
  const columns = readTracks(grid, 'Layout/Size/Width', parent.width);
  const rows = readTracks(grid, 'Layout/Size/Height', parent.height);
  // Sorted by top and then by left, so the boxes come in reading order whatever order the markup
  // has.
  const cells = grid
    .childrenOfType('Cell')
    .map((cell) => {
      // A cell without a column or row counts as in the first. One past the last track gets size 0
      // at the grid's far edge.
      const { start: left, size: width } = columns.at(cell.floatAt('Layout/Column') ?? 0);
      const { start: top, size: height } = rows.at(cell.floatAt('Layout/Row') ?? 0);
      return { cell, place: { top, left, width, height } };
    })
    .sort((one, other) => one.place.top - other.place.top || one.place.left - other.place.left)
    .flatMap<QuarlNodeData>(({ cell, place }) => convertCell(cell, place, context) ?? []);

  const place = { ...grid.origin, width: columns.total, height: rows.total };
  return {
    node: box({ folvoId: grid.valueAt('Id'), position: 'absolute', ...place }, cells),
    bottom: place.top + place.height,
  };
}

function convertCell(cell: FolvoElement, place: Size, context: ConversionContext): QuarlNodeData | undefined {
  const contents = cell
    .allChildren()
    .flatMap<QuarlNodeData>((child) =>
      child.name === 'Grid' ? convertGrid(child, place, context).node : (convertControl(child, place, context) ?? []),
    );
  const children = [...contents, ...cellBorders(cell, place)];
  const backgroundColor = cell.color('BackgroundColor');
  // A cell with no contents, borders or background gives no box, and the caller's flatMap drops
  // it.
  if (!children.length && !backgroundColor) return undefined;
  return box({ folvoId: cell.valueAt('Id'), position: 'absolute', ...place, backgroundColor }, children);
}
