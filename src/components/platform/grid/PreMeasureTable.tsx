import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { browserStyle } from '@/device/browserStyle';
import { plain } from '@/device/plain';
import type { Column, Record } from '@/sdk';
import type { SizedColumn } from './ColumnLayout';
import type { TableRenderers } from './tableRenderers';

/** More than any column may have. */
const ROOM = 10_000;

interface Props extends TableRenderers {
  columns: readonly Column[];
  recordsOf: (column: Column) => readonly Record[];
  onLayoutComplete: (measured: SizedColumn[]) => void;
}

/** Stacks each heading on its widest cells, unseen and with all the room they want, and reports the stacks' widths. */
export function PreMeasureTable({ columns, recordsOf, renderTableHeader, renderTableCell, onLayoutComplete }: Props) {
  const [stacks] = useState(() => columns.map((column) => ({ column, records: recordsOf(column) })));
  const [widths] = useState(() => new Map<Column, number>());

  const report = (column: Column, width?: number) => {
    // A page that is hidden has no widths yet; it reports again when it shows.
    if (!width) return;
    // A browser rounds what it reports, and a text that lacks the least part of a pixel wraps.
    widths.set(column, Math.floor(width) + 1);
    if (widths.size === stacks.length)
      onLayoutComplete(stacks.map((stack) => ({ column: stack.column, width: widths.get(stack.column) ?? 0 })));
  };

  return (
    <View aria-hidden style={styles.unseen}>
      <plain.View style={styles.stacks}>
        {stacks.map(({ column, records }, position) => (
          <View
            key={position}
            testID={`measured-${column.propertyName}`}
            // Read at once, the width is there before the first frame; `onLayout` comes a few frames later.
            ref={(stack) => report(column, stack?.offsetWidth)}
            onLayout={({ nativeEvent }) => report(column, nativeEvent.layout.width)}
          >
            {renderTableHeader(column)}
            {records.map((record) => (
              <Fragment key={record.id}>{renderTableCell({ record, column })}</Fragment>
            ))}
          </View>
        ))}
      </plain.View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Only a browser knows `visibility`, which also keeps its search and its tab key away.
  unseen: { position: 'absolute', inset: 0, opacity: 0, overflow: 'hidden', ...browserStyle({ visibility: 'hidden' }) },
  stacks: { flexDirection: 'row', width: ROOM },
});
