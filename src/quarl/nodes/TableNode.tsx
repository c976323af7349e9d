import { comparer } from 'mobx';
import type { ReactNode } from 'react';
import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { TableProps } from '@/quarl/platform/elementProps';
import { PropertyScope } from './iteration/PropertyScope';
import { type PropertySelection, selectPropertyNames } from './iteration/selectPropertyNames';

interface TableAttributes extends Pick<TableProps, 'layout'> {
  /** A row of one cell may be written as that cell. */
  rows?: (ReactNode | ReactNode[])[];
  /** Makes `rows` the template of one row, repeated for each selected property. */
  rowIterator?: PropertySelection;
  rowStyle?: unknown;
  cellStyle?: unknown;
}

/** Cells in rows and columns. */
export class TableNode extends EngineComponent<TableAttributes> {
  static displayName = engineConstants.component.name.table;

  private kept?: { madeOf: unknown[]; rows: TableProps['rows'] };

  render() {
    const { rowStyle, cellStyle, ...props } = this.resolveProperties();
    const Table = engineComponentFactory.getPlatformComponent('table');
    return (
      <Table
        {...props}
        rows={this.rows}
        rowStyle={this.flattenStyle(rowStyle)}
        cellStyle={this.flattenStyle(cellStyle)}
      />
    );
  }

  getPropsWithSubstitution() {
    return this.getPropsWithSubstitutionFor(['style', 'xStyle', 'rowStyle', 'cellStyle']);
  }

  /** A new list has the columns measured again. That is wanted after a change of mode, and never during typing. */
  private get rows() {
    const { rows, rowIterator, viewId } = this.props;
    const store = this.dialogStore;
    const names = rowIterator && selectPropertyNames(rowIterator, store, this.engineContext.scopeManager);
    const madeOf = [rows, viewId, store?.dialog.viewMode, names?.join()];
    if (!this.kept || !comparer.shallow(madeOf, this.kept.madeOf)) {
      const written = [rows ?? []].flat().map((row) => [row].flat());
      this.kept = { madeOf, rows: names ? repeatCells(written.flat(), names, viewId) : written };
    }
    return this.kept.rows;
  }
}

function repeatCells(cells: ReactNode[], names: string[], viewId?: string) {
  if (names.length === 0) return undefined;
  return names.map((name, index) =>
    cells.map((cell, column) => (
      <PropertyScope key={`${name}:${column}`} name={name} index={index} viewId={viewId}>
        {cell}
      </PropertyScope>
    )),
  );
}
