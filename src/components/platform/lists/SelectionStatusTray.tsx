/*
 * Counts the selected entries of a map and shows the number beside a clear icon, or nothing while
 * fewer than two are selected. It keeps no selection itself: a press on the icon only calls
 * `onClearSelections`, if there is one.
 */
import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Icon } from '@/components/kit';
import { zuTableGridStructure, zuTableGridStyles } from '@/components/platform/grid/tableLooks';

interface Props {
  recordsSelectionState?: Readonly<Record<string, unknown>>;
  onClearSelections?: () => void;
}

/** Says how many records are selected, once there are several. */
export const SelectionStatusTray = observer(function SelectionStatusTray(props: Props) {
  // Only the value `true` counts: `{ a: true, b: false, c: 1 }` gives 1, so nothing is drawn.
  // Without a map the count is 0.
  const count = Object.values(props.recordsSelectionState ?? {}).filter((state) => state === true).length;
  if (count < 2) return null;

  const structure = zuTableGridStructure();
  const looks = zuTableGridStyles();
  const { container, icon } = looks.zuSelectionStatusTray;
  return (
    <View role="status" style={[structure.zuSelectionStatusTray.container, container]}>
      <Text style={[structure.zuSelectionStatusText, looks.zuSelectionStatusText]}>
        {`You have selected ${count} items`}
      </Text>
      <Icon
        name={icon.name}
        size={icon.size}
        aria-label="Clear selection"
        contextStyles={{ icon: { color: icon.color } }}
        onPress={() => props.onClearSelections?.()}
      />
    </View>
  );
});
