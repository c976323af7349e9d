/*
 * Draws a column's heading text and, beside it, the sign that opens its menu. The callback of a
 * chosen entry gets the column's property name. Without entries an empty box with the menu's style
 * stands in its place, so that a measured heading still counts that box.
 */
import { observer } from 'mobx-react-lite';
import { ContextMenuItem } from '@/components/platform/popups/ContextMenuItem';
import { PopupContextMenu } from '@/components/platform/popups/PopupContextMenu';
import { plain } from '@/device/plain';
import type { Column } from '@/sdk';
import { tableLooks } from './tableLooks';
import type { HeadingMenuEntry } from './tableRenderers';

interface Props {
  column: Column;
  isNumeric: boolean;
  /** Absent while the table is measuring. */
  entries?: HeadingMenuEntry[];
}

export const GridHeading = observer(function GridHeading({ column, isNumeric, entries }: Props) {
  const { styles } = tableLooks.get();
  // A blank heading becomes one space and so keeps one line. The pair \r\n is tried first, or it
  // would count as two breaks: "Net\r\nprice" gives two lines, which is also the limit set on the
  // text.
  const lines = (column.heading || ' ').split(/\r\n|\r|\n/);
  return (
    <plain.View style={styles.heading}>
      <plain.Text numberOfLines={lines.length} style={[styles.headingText, isNumeric && { textAlign: 'right' }]}>
        {lines.join('\n')}
      </plain.Text>
      {entries ? (
        <PopupContextMenu
          TriggerComponent={<plain.Text style={styles.headingMenuSign}>▼</plain.Text>}
          triggerLabel={`Column ${column.heading || column.propertyName}`}
          style={styles.headingMenu}
        >
          {entries.map(({ text = 'Menu Item', icon, callback }) => (
            <ContextMenuItem key={text} text={text} iconName={icon} onPress={() => callback(column.propertyName)} />
          ))}
        </PopupContextMenu>
      ) : (
        <plain.View style={styles.headingMenu} />
      )}
    </plain.View>
  );
});
