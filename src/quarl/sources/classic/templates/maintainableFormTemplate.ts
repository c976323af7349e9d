/*
 * Builds the document of a maintainable form, a single panel around a grid layout.
 */
import type { QuarlTree } from '@/quarl/document/types';
import { fillingColumn } from './fillingColumn';

/**
 * The panel names the data list's view, its layout the form's own. Without a data list the panel's
 * `view-id` is left out altogether.
 */
export const maintainableFormTemplate = (id: string, dataViewId?: string): QuarlTree => ({
  quarl: {
    children: [
      {
        view: {
          id,
          style: fillingColumn(),
          children: [
            {
              panel: {
                'form-view-mode': 'SINGLE_VIEW',
                'show-Tools': true,
                ...(dataViewId && { 'view-id': dataViewId }),
                children: [{ layout: { 'no-panel': true, type: 'GRID_LAYOUT', 'view-id': id } }],
              },
            },
          ],
        },
      },
    ],
  },
});
