import { RNTable, type RNTableProps } from '@/components/kit';
import type { TableProps } from '@/quarl/platform/TableProps';
import { DrawnWhenNear } from '@/components/platform/nearWindow/DrawnWhenNear';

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
