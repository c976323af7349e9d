/*
 * Arranges a resolved layout as a column of header, middle and footer, sorting the children by
 * their band. The middle repeats for each record in a list and scrolls in details. Details with no
 * way to save get the edit buttons below the footer.
 */
import type { QuarlNodeData } from '@/quarl/document/types';
import { documentOf } from '@/quarl/sources/classic/templates/documentOf';
import { editButtons } from '@/quarl/sources/classic/templates/editButtons';
import { fillingColumn } from '@/quarl/sources/classic/templates/fillingColumn';
import { looksOf } from './looksOf';
import { toNodes } from './toNodes';
import type { YarrowElement } from './YarrowElement';

/**
 * These words are taken off the elements before conversion, as conditions.ofQualifiers would
 * reject them as unknown.
 */
const BANDS = ['header', 'footer'];

/** The header band, the part that scrolls and the footer band of a `detail` or `list` layout. */
export function toDocument(layout: YarrowElement, viewId: string) {
  // The box looks go on the view itself, while the text looks are handed down to the nodes of each
  // band.
  const { box, text } = looksOf(layout.attributes, false);
  const nodesOf = (band?: string) => toNodes(elementsOf(layout, band), { text, isInRow: false });
  const isList = layout.name === 'list';
  return documentOf({
    view: {
      id: viewId,
      style: { ...fillingColumn(), ...box },
      children: [
        ...nodesOf('header'),
        isList ? listOf(nodesOf()) : { box: { style: fillingColumn(), scroll: 'vertical', children: nodesOf() } },
        ...nodesOf('footer'),
        ...(isList || canSave(layout)
          ? []
          : [editButtons.style(), { box: { style: { padding: 5 }, children: [editButtons.box()] } }]),
      ],
    },
  });
}

/** The elements of a band, or without one those of no band. */
const elementsOf = (layout: YarrowElement, band?: string) =>
  layout.children
    .filter(({ qualifiers }) => qualifiers.find((word) => BANDS.includes(word)) === band)
    .map((element) => ({ ...element, qualifiers: element.qualifiers.filter((word) => !BANDS.includes(word)) }));

/**
 * The row's minimum height keeps a record with little or no content from collapsing.
 */
const listOf = (row: QuarlNodeData[]) => ({
  list: {
    type: 'default',
    style: { flexGrow: 1, flexShrink: 1 },
    children: [
      { box: { style: { flexGrow: 1, flexShrink: 1, minHeight: 44, justifyContent: 'center' }, children: row } },
    ],
  },
});

/**
 * Searches at every depth, as the button may lie within nested boxes. Buttons from included
 * layouts count too, since includes are already resolved.
 */
const canSave = ({ attributes, children }: YarrowElement): boolean =>
  attributes.action === '#save' || children.some(canSave);
