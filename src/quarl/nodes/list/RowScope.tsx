/*
 * Binds the scoped record's name to the given record around the children, so that a lookup of that
 * name inside a row finds the row's own record.
 */
import type { ReactNode } from 'react';
import { LocalScope } from '@/quarl/engine/LocalScope';
import { ScopeManager } from '@/quarl/expressions/ScopeManager';
import type { Record as DataRecord } from '@/sdk';

/** Makes the record that of the nodes inside. */
export function RowScope({ record, children }: { record: DataRecord; children?: ReactNode }) {
  return (
    <LocalScope name={ScopeManager.SCOPED_RECORD_REF_NAME} value={record}>
      {children}
    </LocalScope>
  );
}
