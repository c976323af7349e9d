/*
 * Shows a panel with grouped items, a menu, coloured borders and a compact list as its content.
 * The groups and the menu are cut from one item list, and a chosen entry comes back through one
 * handler that checks it against that list before naming it in an alert. A button switches the
 * markup title on and off.
 */
import { useState } from 'react';
import { Button } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { Panel } from '@/components/platform/panel/Panel';
import { alert } from '@/device/alert';
import { mockDialogStore } from './lists/mockDialogStore';
import { CompactList } from './lists/TestCompactList';
import { samplePicture } from './shared/samples';
import { common } from './shared/styles';

interface Item {
  id?: string;
  label?: string;
  icon?: string;
}

const icon = samplePicture('Equipment');
/**
 * Cut by position: slice(0, 2) and slice(2) give the groups 1-2 and 3-5, while slice(3) gives the
 * menu 4-5, so items 4 and 5 appear in both.
 */
const items: Item[] = [
  { id: '1', icon },
  { id: '2', label: 'Menu 2', icon },
  { id: '3', label: 'Menu 3' },
  { id: '4', label: 'Menu 4' },
  { id: '5', label: 'Long Menu 5 Long Name Whoa Test', icon },
];

const borders = {
  icon: { borderWidth: 1, borderColor: 'red' },
  iconTextContainer: { borderWidth: 1, borderColor: 'green' },
  titleText: { borderWidth: 1, borderColor: 'blue' },
};

export function TestPanel(props: { markupTitle?: boolean }) {
  // The prop sets only the starting value; a later change of it is not followed.
  const [markupTitle, setMarkupTitle] = useState(props.markupTitle === true);
  return (
    <SafeAreaView style={common.fill}>
      <Panel
        title="Panel Title"
        iconCls="alert"
        groups={[items.slice(0, 2), items.slice(2)]}
        menu={items.slice(3)}
        markupTitle={markupTitle}
        contextStyles={borders}
        onMenuAction={tellOf}
      >
        <Button title={`Re-render! (markupTitle: ${markupTitle})`} onPress={() => setMarkupTitle(!markupTitle)} />
        <CompactList dialogStore={mockDialogStore} />
      </Panel>
    </SafeAreaView>
  );
}

function tellOf(action: Item) {
  const isKnown = items.some(({ id }) => id === action.id);
  // An item without a label is named by its id, so item 1 gives: You tapped "1".
  const message = isKnown ? `You tapped "${action.label ?? action.id}"` : `No menu item for ${JSON.stringify(action)}`;
  void alert.show('', message);
}
