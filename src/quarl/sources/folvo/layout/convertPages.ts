/*
 * Stacks the pages of a form from top to bottom, moving a running top past each sheet and its
 * separator. A sheet is as high as the paper, or higher if one of its grids reaches further down.
 */
import { box } from '@/quarl/sources/folvo/box';
import type { ConversionContext } from '@/quarl/sources/folvo/ConversionContext';
import type { FolvoElement } from '@/quarl/sources/folvo/FolvoElement';
import { convertGrid } from './convertGrid';
import { pageSeparator } from './pageSeparator';

const spaceBetweenPages = 30;
const pageSeparatorExtraWidth = 20;

/** The pages one below the other, with a separator under each when there are several, and the room they take. */
export function convertPages(form: FolvoElement, context: ConversionContext) {
  const paper = { width: form.floatAt('Layout/Size/Width') ?? 0, height: form.floatAt('Layout/Size/Height') ?? 0 };
  const width = paper.width + pageSeparatorExtraWidth;
  const declaredPages = form.childrenOfType('Page');
  // A form without pages serves as its own single page, so grids directly under it are converted
  // too.
  const pages = declaredPages.length ? declaredPages : [form];
  const spacing = pages.length > 1 ? spaceBetweenPages : 0;

  const separators = [];
  const sheets = [];
  let top = 0;
  for (const [index, page] of pages.entries()) {
    const grids = page.childrenOfType('Grid').map((grid) => convertGrid(grid, paper, context));
    // On paper 800 high, a grid that reaches down to 900 makes the sheet 900 high, and a next page
    // starts at 930.
    const height = grids.reduce((lowest, { bottom }) => Math.max(lowest, bottom), paper.height);
    const style = { width: paper.width, height, position: 'absolute', top, left: pageSeparatorExtraWidth / 2 };
    const nodes = grids.map(({ node }) => node);
    sheets.push(box(style, nodes));
    if (spacing) separators.push(pageSeparator({ top: top + height, width, height: spacing }, index, pages.length));
    top += height + spacing;
  }
  return { width, height: top, nodes: [...separators, ...sheets] };
}
