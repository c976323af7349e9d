/*
 * Shows the compact list on sample people from the mock store. The screen fetches a page when it
 * mounts and keeps the id of the expanded row, which a double press toggles. Single and long
 * presses are only logged.
 */
import { useEffect, useState } from 'react';
import { SafeAreaView } from 'react-native-safe-area-context';
import { listHelper } from '@/core/listHelper';
import { type ListDialogStore, rootStore } from '@/core/zucore';
import { Log } from '@/sdk';
import { common } from '@/testscreens/shared/styles';
import DialogStoreCompactList from './DialogStoreCompactList';
import { ListFrame } from './ListFrame';
import { fetchMockData, mockDialogStore } from './mockDialogStore';

export const TestCompactList = () => (
  <SafeAreaView style={common.fill}>
    <CompactList dialogStore={mockDialogStore} />
  </SafeAreaView>
);

/** @public */
export default TestCompactList;

export function CompactList({ dialogStore }: { dialogStore: ListDialogStore }) {
  const [expanded, setExpanded] = useState<string>();
  // `void` keeps the promise from being returned as a cleanup function. The page counter lives
  // outside the component, so mounting the screen again appends the next page.
  useEffect(() => void fetchMockData(), []);

  // Holds one id at most: with "3" open, toggling "3" closes it, and toggling "5" opens "5" in its
  // place.
  const toggleExpand = (id: string) => setExpanded(id === expanded ? undefined : id);

  function handlePress(id: string) {
    Log.debug('TestCompactList handlePress!', id);
    Log.debug(`List item pressed ${id}`);
  }

  function handleDoublePress(id: string) {
    Log.debug('TestCompactList handleDoublePress!', id);
    Log.debug(`List item double pressed ${id}`);
    toggleExpand(id);
  }

  return (
    <ListFrame>
      <DialogStoreCompactList
        dialogStore={dialogStore}
        uiStore={rootStore.uiStore}
        selectionType={listHelper.single}
        expanded={expanded}
        onToggleExpand={toggleExpand}
        onPress={handlePress}
        onDoublePress={handleDoublePress}
        onLongPress={(id) => Log.debug(`List item long pressed ${id}`)}
        onTransition={Log.debug}
        onError={Log.error}
      />
    </ListFrame>
  );
}
