/*
 * Draws a table through `RNTable`, with `DrawnWhenNear` for its rows. Plain labels are collected
 * for measuring ahead only where drawing later is allowed and the rows are many. The caller's
 * props are spread last and so win over those set here.
 */
import { type ReactNode, useContext, useMemo } from 'react';
import { RNTable, type RNTableProps } from '@/components/kit';
import { areMany, DrawnWhenNear } from '@/components/platform/nearWindow/DrawnWhenNear';
import { isPlainLabel } from '@/components/platform/nearWindow/isPlainLabel';
import { CanDrawLater } from '@/components/platform/nearWindow/nearWindow';
import type { TableProps } from '@/quarl/platform/elementProps';

export function PlatformTable({ layout, xStyle, ...props }: TableProps) {
  const { rows } = props;
  const canDrawLater = useContext(CanDrawLater);
  // A label that comes into sight must not push the values aside.
  const labels = useMemo(() => (canDrawLater && areMany(rows) ? rows.map(labelsOf) : undefined), [canDrawLater, rows]);
  return (
    <RNTable
      columnModel={layout?.column}
      contextStyles={xStyle as RNTableProps['contextStyles']}
      Rows={DrawnWhenNear}
      measuredAhead={labels}
      {...props}
    />
  );
}

/**
 * A cell that is no plain label becomes false, so the others keep their position in the row.
 */
const labelsOf = (row: ReactNode) => [row].flat().map((cell) => isPlainLabel(cell) && cell);
