import { useState } from 'react';
import { View } from 'react-native';
import type { Column, Record } from '@/sdk';
import { ColumnLayout } from './ColumnLayout';
import { DataTablePreloader } from './DataTablePreloader';
import { PreMeasureTable } from './PreMeasureTable';
import { StickyTable, type StickyTableProps } from './StickyTable';
import { TableGridLabelBar } from './TableGridLabelBar';
import { zuTableGridStructure } from './tableLooks';

export interface DataTableProps extends Omit<StickyTableProps, 'rows' | 'layout'> {
  /** Other columns need another table: give it a key. */
  data: { columns: readonly Column[]; rows: readonly Record[] };
  /** The few records among which the column's widest cell is. */
  onDataForMeasure: (column: Column) => readonly Record[];
  label?: string;
  hasLabel?: boolean;
}

/** Finds the widths of the columns, once, and then shows the table. Rows that come later keep to these widths. */
export function DataTable({ data, onDataForMeasure, label = 'Label', hasLabel = true, ...table }: DataTableProps) {
  const [layout, setLayout] = useState<ColumnLayout>();
  const canMeasure = !table.isRefreshing && (data.rows.length > 0 || !table.hasMoreRecords);

  return (
    <View style={zuTableGridStructure().zuTableGrid}>
      {hasLabel && <TableGridLabelBar label={label} />}
      {layout ? (
        <StickyTable key={table.place?.key} {...table} rows={data.rows} layout={layout} />
      ) : (
        <DataTablePreloader />
      )}
      {!layout && canMeasure && (
        <PreMeasureTable
          columns={data.columns}
          recordsOf={onDataForMeasure}
          renderTableHeader={table.renderTableHeader}
          renderTableCell={table.renderTableCell}
          onLayoutComplete={(measured) => setLayout(new ColumnLayout(measured))}
        />
      )}
    </View>
  );
}
