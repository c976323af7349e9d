/*
 * Frames a details view: style definitions first, then a vertically scrolling box with either the
 * portrait column or the landscape table, then the edit buttons. The buttons are outside the
 * scrolling box, so they do not scroll away with the cells.
 */
import type { QuarlAttributes, QuarlNodeData } from '@/quarl/document/types';
import { documentOf } from './documentOf';
import { editButtons } from './editButtons';
import { fillingColumn } from './fillingColumn';

/**
 * The style names are a contract with `generateDetails`, whose labels and properties refer to
 * them. `landscape` is spread over the table's attributes, so an empty object leaves a table
 * without rows or layout.
 */
export const detailsTemplate = (id: string, portrait: QuarlNodeData[], landscape: QuarlAttributes) =>
  documentOf({
    view: {
      id,
      style: { ...fillingColumn(), 'padding-top': 5, 'padding-left': 5, 'padding-right': 5, 'padding-bottom': 10 },
      children: [
        { ref: { name: 'label_style', value: padding() } },
        { ref: { name: 'property_style', value: padding() } },
        { ref: { name: 'heading1_style', value: heading(22) } },
        { ref: { name: 'heading2_style', value: heading(20) } },
        { ref: { name: 'heading3_style', value: heading(18) } },
        { ref: { name: 'heading4_style', value: heading(16) } },
        { ref: { name: 'section_heading_style', value: heading(16) } },
        editButtons.style(),
        {
          box: {
            style: fillingColumn(),
            scroll: 'vertical',
            'scroll-content-style': {},
            children: [
              {
                when: {
                  assert: { expr: '$isPortrait' },
                  children: [{ box: { style: stretchedColumn(), children: portrait } }],
                  'else-children': [{ table: { style: stretchedColumn(), cellStyle: { padding: 8 }, ...landscape } }],
                },
              },
            ],
          },
        },
        editButtons.box(),
      ],
    },
  });

/**
 * Makes a new object per call, so the label and property styles do not share one.
 */
const padding = () => ({ paddingLeft: 8, paddingRight: 8, paddingTop: 5, paddingBottom: 5 });
const heading = (fontSize: number) => ({ fontSize, fontWeight: 'bold' });
const stretchedColumn = () => ({ 'flex-direction': 'column', 'align-items': 'stretch' });
