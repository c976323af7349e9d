import { RNTable, type RNTableProps } from '@/components/kit';
import { DrawnWhenNear } from '@/components/platform/nearWindow/DrawnWhenNear';
import type { TableProps } from '@/quarl/platform/elementProps';

export function PlatformTable({ layout, xStyle, ...props }: TableProps) {
  return (
    <RNTable
      columnModel={layout?.column}
      contextStyles={xStyle as RNTableProps['contextStyles']}
      Rows={DrawnWhenNear}
      {...props}
    />
  );
}
