/*
 * Adds the page's stores and callbacks and the view's column data to the record props, where the
 * later source wins over an equal name.
 */
import type { ColumnListProps } from '@/quarl/platform/listProps';
import type { VariantProps } from './ListPage';
import { recordPropsOf } from './recordPropsOf';

export function columnPropsOf(props: VariantProps): ColumnListProps {
  const { view, recordDef } = props.page.dialogStore.dialog;
  const { columns, fixedColumnCount, type: viewType } = view;
  return { ...recordPropsOf(props), ...props.page, columns, fixedColumnCount, recordDef, viewType };
}
