/*
 * Builds a list's document and, when its parent form is a maintainable query, adds the reference
 * to the grid style that fits the list's role.
 */
import { viewIdOf } from '@/quarl/sources/viewIdOf';
import type { Dialog } from '@/sdk';
import { listTemplate } from './templates/listTemplate';

export function generateList(list: Dialog) {
  const form = list.parentDialog;
  return listTemplate(viewIdOf(list), form?.view.isMaintainableQuery ? getMaintainableStyles(list, form) : undefined);
}

function getMaintainableStyles(list: Dialog, form: Dialog) {
  if (list.isHeaderViewStyle || list.isFooterViewStyle) return { $ref: 'maintainable_grid_header_footer_style' };
  // Both conditions are needed: a data list without a footer among its siblings takes the other
  // style.
  const isAboveFooter = list.isDataViewStyle && form.children?.some((child) => child.isFooterViewStyle);
  return { $ref: isAboveFooter ? 'maintainable_grid_style' : 'maintainable_grid_with_no_footer_style' };
}
