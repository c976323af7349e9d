import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import type { ColumnLayout } from './ColumnLayout';
import { tableLooks } from './tableLooks';
import type { TableViewport } from './TableViewport';

interface Props {
  layout: ColumnLayout;
  viewport: TableViewport;
  /** What stands left of the first column. */
  inset: number;
}

/** Shows the width that a column is about to get; the cells draw again only once, when the user lets go. */
export const GhostColumn = observer(function GhostColumn({ layout, viewport, inset }: Props) {
  if (!layout.resizing) return null;
  const { name, width } = layout.resizing;
  const left = inset + layout.leftOf(name, viewport.x);
  return <View testID="ghost-column" style={[tableLooks.get().styles.ghost, { left, width }]} />;
});
