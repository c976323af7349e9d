/*
 * Lets a pull and a vertical list take turns at one finger by means of two flags. The pull is
 * enabled only while the list is at its top, and the list stops scrolling while it is being
 * pulled. Release and refresh both give the scrolling back, and a refresh also starts a pretended
 * wait that shows as loading.
 */
import { useState } from 'react';
import { FlatList, ScrollView, type ScrollViewProps, StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { PullToRefreshView } from '@/components/platform/grid/PullToRefreshView';
import { PinchZoomView } from '@/components/platform/zoom/PinchZoomView';
import { common } from '@/testscreens/shared/styles';
import { usePretendedWait } from '@/testscreens/shared/usePretendedWait';

const REFRESH_MILLIS = 25_000;

/**
 * 220 letters without a space, far wider than a phone at this font size, so there is something to
 * scroll sideways to.
 */
const farTooLong = `Omar ${'qzhwkxnvbtrjdlmsfgpcyu'.repeat(10)}`;
/**
 * Three runs of eight names make 24 rows. The run is added to the name because the name is also
 * the key: "Ann", "Ann1" and "Ann2" stay distinct.
 */
const names = ['', '1', '2'].flatMap((run) =>
  ['Ann', farTooLong, 'Mei', 'Lucas', 'Freya', 'Tomas', 'Priya', 'Noah'].map((name) => name + run),
);

/** Four that want the same finger: a list in a sideways scroll view, in a view to pull, in a view to pinch. */
export function TestSimplePullDownRefresh(scrollProps: ScrollViewProps) {
  const [refreshing, startRefresh] = usePretendedWait(REFRESH_MILLIS);
  const [scrollEnabled, setScrollEnabled] = useState(true);
  // True at first, as the list starts at offset 0. A bounce past the top reports a negative offset
  // and still counts as the top, while an offset of 1 already turns the pull off.
  const [isAtTop, setIsAtTop] = useState(true);

  function refresh() {
    startRefresh();
    // Also done on release, so the list can scroll during the wait whichever of the two callbacks
    // comes last.
    setScrollEnabled(true);
  }

  return (
    <SafeAreaView style={common.fill}>
      <Text>Refresh below me...</Text>
      <PinchZoomView stepDistance={2} contextStyles={{ container: common.fill }}>
        <PullToRefreshView
          isLoading={refreshing}
          enabled={isAtTop}
          onPullingDown={() => setScrollEnabled(false)}
          onRelease={() => setScrollEnabled(true)}
          onRefresh={refresh}
        >
          <ScrollView {...scrollProps} horizontal>
            <View>
              <FlatList
                {...scrollProps}
                data={names}
                keyExtractor={(name) => name}
                renderItem={({ item }) => <Text style={styles.name}>{item}</Text>}
                scrollEnabled={scrollEnabled}
                onScroll={({ nativeEvent }) => setIsAtTop(nativeEvent.contentOffset.y <= 0)}
                style={styles.list}
              />
            </View>
          </ScrollView>
        </PullToRefreshView>
      </PinchZoomView>
    </SafeAreaView>
  );
}

/**
 * The list is lower than its 24 lines of 32 point text, which need at least 768, so it has rows to
 * scroll to.
 */
const styles = StyleSheet.create({ list: { height: 250 }, name: { fontSize: 32 } });
