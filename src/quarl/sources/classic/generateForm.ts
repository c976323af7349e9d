/*
 * Picks the form's template: a plain one, or for a maintainable query one whose panel is named
 * after the first data list, if any.
 */
import { viewIdOf } from '@/quarl/sources/viewIdOf';
import type { Dialog } from '@/sdk';
import { formTemplate } from './templates/formTemplate';
import { maintainableFormTemplate } from './templates/maintainableFormTemplate';

export function generateForm(form: Dialog) {
  if (!form.view.isMaintainableQuery) return formTemplate(viewIdOf(form));
  const dataList = form.children?.find((child) => child.isDataViewStyle);
  return maintainableFormTemplate(viewIdOf(form), dataList && viewIdOf(dataList));
}
