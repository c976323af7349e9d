/*
 * Builds the body of a details view twice from the same cells, because the document itself picks
 * the orientation by a condition. Both builders get their nodes from `elementsOf`, called anew for
 * each cell, so the two bodies share no nodes. The template then adds the styles that those nodes
 * refer to.
 */
import type { QuarlNodeData } from '@/quarl/document/types';
import { viewIdOf } from '@/quarl/sources/viewIdOf';
import { AttributeCellValue, type Cell, type CellValue, type Dialog, Log, messageOf, TypeNames } from '@/sdk';
import { detailsTemplate } from './templates/detailsTemplate';

/** One column in reading order for portrait, the server's rows and cells as a table for landscape. */
export function generateDetails(dialog: Dialog) {
  const id = viewIdOf(dialog);
  try {
    return detailsTemplate(id, buildPortrait(dialog.view.rows), buildLandscape(dialog.view.rows));
  } catch (error) {
    Log.error(messageOf(error));
    // An error in either layout drops both: the view keeps its frame and buttons but shows no
    // cells.
    return detailsTemplate(id, [], {});
  }
}

function buildPortrait(rows: Cell[][]) {
  const elements: QuarlNodeData[] = [];
  for (const row of rows) for (const cell of row) elements.push(...elementsOf(cell));
  return elements;
}

function buildLandscape(rows: Cell[][]) {
  // Starts from 1, so that a view without rows still has a column. Rows of 1, 0 and 2 cells give 2
  // columns, with `wrap` false and then true.
  const columnCount = rows.reduce((most, row) => Math.max(most, row.length), 1);
  return {
    rows: rows.map((row) => row.map((cell) => ({ box: { children: elementsOf(cell) } }))),
    layout: { column: Array.from({ length: columnCount }, (_, index) => ({ wrap: index === columnCount - 1 })) },
  };
}

/**
 * Values other than properties and labels are left out, so a cell may yield no element.
 */
function elementsOf(cell: Cell) {
  const elements: QuarlNodeData[] = [];
  for (const value of cell.values) {
    if (value instanceof AttributeCellValue) elements.push(newPropertyEl(value));
    else if (value.type === TypeNames.LabelCellValue) elements.push(newLabelEl(value));
  }
  return elements;
}

const newPropertyEl = (cellValue: AttributeCellValue) => ({
  property: {
    name: cellValue.propertyName,
    style: [{ $ref: 'property_style' }, getAdditionalStyle(cellValue)],
    toolTip: cellValue.toolTip,
  },
});

const newLabelEl = (cellValue: CellValue) => ({
  label: { value: cellValue.value, style: [{ $ref: 'label_style' }, getAdditionalStyle(cellValue)] },
});

/**
 * The names must match those that `detailsTemplate` defines. A style that is none of these counts
 * as no style and gives an empty object.
 */
function getAdditionalStyle(cellValue: CellValue) {
  if (!cellValue.style) return {};
  if (cellValue.isHeading1Style) return { $ref: 'heading1_style' };
  if (cellValue.isHeading2Style) return { $ref: 'heading2_style' };
  if (cellValue.isHeading3Style) return { $ref: 'heading3_style' };
  if (cellValue.isHeading4Style) return { $ref: 'heading4_style' };
  return cellValue.isSectionHeadingStyle ? { $ref: 'section_heading_style' } : {};
}
