import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { ContextMenuItem } from '@/components/platform/popups/ContextMenuItem';
import { PopupContextMenu } from '@/components/platform/popups/PopupContextMenu';
import type { Column } from '@/sdk';
import { tableLooks } from './tableLooks';
import type { HeadingMenuEntry } from './tableRenderers';

interface Props {
  column: Column;
  isNumeric: boolean;
  entries: HeadingMenuEntry[];
}

export const GridHeading = observer(function GridHeading({ column, isNumeric, entries }: Props) {
  const { styles } = tableLooks.get();
  const lines = (column.heading || ' ').split(/\r\n|\r|\n/);
  return (
    <View style={styles.heading}>
      <Text numberOfLines={lines.length} style={[styles.headingText, isNumeric && { textAlign: 'right' }]}>
        {lines.join('\n')}
      </Text>
      <PopupContextMenu
        TriggerComponent={<Text style={styles.headingMenuSign}>▼</Text>}
        triggerLabel={`Column ${column.heading || column.propertyName}`}
        style={styles.headingMenu}
      >
        {entries.map(({ text = 'Menu Item', icon, callback }) => (
          <ContextMenuItem key={text} text={text} iconName={icon} onPress={() => callback(column.propertyName)} />
        ))}
      </PopupContextMenu>
    </View>
  );
});
