/*
 * Assigns each known view type one of three components, for a single record, for many records or
 * for a form. The caller draws the result with the matching dialog store.
 */
import type { ComponentType } from 'react';
import { TypeNames } from '@/sdk';
import { DetailsDialogView } from './DetailsDialogView';
import { FormDialogView } from './FormDialogView';
import { ListDialogView } from './ListDialogView';
import type { PageBodyProps } from './PageBodyProps';

/**
 * The never type lets components with different store types share one map. The cast in pageBodyOf
 * hides the difference again, so the compiler does not notice a type paired with the wrong body.
 */
const pageBodies = new Map<string, ComponentType<never>>([
  [TypeNames.CalendarTypeName, ListDialogView],
  [TypeNames.DetailsTypeName, DetailsDialogView],
  [TypeNames.ListTypeName, ListDialogView],
  [TypeNames.FormTypeName, FormDialogView],
  [TypeNames.PowerBITypeName, FormDialogView],
  [TypeNames.GpsReadingTypeName, DetailsDialogView],
  [TypeNames.GraphTypeName, ListDialogView],
  [TypeNames.BarcodeScanTypeName, DetailsDialogView],
  [TypeNames.MapTypeName, ListDialogView],
  [TypeNames.ImagePickerTypeName, ListDialogView],
  [TypeNames.VizTypeName, DetailsDialogView],
  [TypeNames.NFCScanTypeName, DetailsDialogView],
  [TypeNames.MapLocationTypeName, DetailsDialogView],
  [TypeNames.VizGraphicIdTypeName, DetailsDialogView],
]);

/** The view type also chose the class of the dialog's store, so each body gets the class that it asks for. */
export function pageBodyOf(viewType: string) {
  const body = pageBodies.get(viewType);
  if (!body) throw new Error(`There is no page body for the view type "${viewType}"`);
  return body as ComponentType<PageBodyProps>;
}
