/*
 * Builds a list's document, compact in portrait and a grid in landscape, with the maintainable
 * grid styles defined beside the view.
 */
import { documentOf } from './documentOf';
import { fillingColumn } from './fillingColumn';

/**
 * The definitions are present even when no style is passed. `generateList` refers to them by name,
 * so both must change together.
 */
export const listTemplate = (id: string, maintainableStyle?: { $ref: string }) =>
  documentOf(
    {
      view: {
        id,
        style: { ...fillingColumn(), ...maintainableStyle },
        children: [{ list: { portrait: 'compact', landscape: 'grid', style: { 'flex-grow': 1, 'flex-shrink': 1 } } }],
      },
    },
    {
      ref: { name: 'maintainable_grid_style', value: { height: 'fit-content', 'flex-grow': 0, 'min-height': '100px' } },
    },
    { ref: { name: 'maintainable_grid_with_no_footer_style', value: { 'flex-grow': 1 } } },
    { ref: { name: 'maintainable_grid_header_footer_style', value: { overflow: 'visible', 'flex-grow': 0 } } },
  );
