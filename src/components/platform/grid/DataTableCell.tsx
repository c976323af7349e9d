import { memo } from 'react';
import { haveSameContent } from '@/sdk';
import type { TableCell, TableRenderers } from './tableRenderers';

type Props = TableCell & Pick<TableRenderers, 'renderTableCell'>;

/** Draws again only when what it shows has changed: a record that comes anew leaves its other cells alone. */
export const DataTableCell = memo(function DataTableCell({ renderTableCell, ...cell }: Props) {
  return renderTableCell(cell);
}, showsTheSame);

function showsTheSame(before: Props, now: Props) {
  const name = now.column.propertyName;
  return (
    before.renderTableCell === now.renderTableCell &&
    before.record.id === now.record.id &&
    before.width === now.width &&
    before.isRowSelected === now.isRowSelected &&
    before.showLoadingPlaceholder === now.showLoadingPlaceholder &&
    haveSameContent(before.record.annotations, now.record.annotations) &&
    haveSameContent(before.record.propAtName(name), now.record.propAtName(name))
  );
}
