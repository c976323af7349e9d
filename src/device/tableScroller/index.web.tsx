/*
 * Lets one element scroll both ways, while sticky positioning holds the header and the pinned
 * cells. A layout effect sets the starting offset and reports the viewport, and a `ResizeObserver`
 * reports later changes of size. Scroll events carry both axes at once, and those that
 * `isStaleScroll` picks out are dropped.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { elementOf } from '@/device/browser/elementOf';
import { isStaleScroll } from '@/device/browser/isStaleScroll';
import { browserStyle } from '@/device/browserStyle';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import type { PinnedComponent, TableScrollerComponent } from './types';

export const TableScroller: TableScrollerComponent = (props) => {
  const { width, bodyHeight, header, children, scrollEnabled } = props;
  const scroller = useRef<ScrollView>(null);
  const [startY] = useState(props.initialY);
  // The effect depends on both callbacks: if either changed with a render, it would run again and
  // throw the user back to `startY`.
  const onViewport = useLatestCallback(props.onViewport);
  const onScroll = useLatestCallback(props.onScroll);

  // `onLayout` would come a frame late, and would not notice a scroll bar that appears.
  useLayoutEffect(() => {
    const element = elementOf(scroller.current);
    // These sizes leave out the scroll bars. A bar that appears shrinks the content box, which the
    // observer notices.
    const report = () => onViewport({ width: element.clientWidth, height: element.clientHeight });
    // The browser limits this to what can be scrolled: a `startY` of 500 with room for only 200
    // reads back as 200, which is then reported.
    element.scrollTop = startY;
    // A table that is too short to scroll raises no event.
    if (element.scrollTop < startY) onScroll({ x: 0, y: element.scrollTop });
    report();
    const observer = new ResizeObserver(report);
    observer.observe(element);
    return () => observer.disconnect();
  }, [onViewport, onScroll, startY]);

  return (
    <ScrollView
      ref={scroller}
      style={scrollEnabled && styles.bothWays}
      contentContainerStyle={[styles.content, { width }]}
      scrollEnabled={scrollEnabled}
      scrollEventThrottle={1}
      onScroll={({ nativeEvent }) => !isStaleScroll(nativeEvent) && onScroll(nativeEvent.contentOffset)}
    >
      <View style={styles.header}>{header}</View>
      <View style={[styles.body, { height: bodyHeight }]}>{children}</View>
    </ScrollView>
  );
};

export const Pinned: PinnedComponent = ({ style, children }) => <View style={[style, styles.pinned]}>{children}</View>;

/**
 * Strict containment makes the body ignore its children's size, hence its explicit width and
 * height. It also confines the `zIndex` of pinned cells to the body, so the header stays above
 * them.
 */
const styles = StyleSheet.create({
  bothWays: browserStyle({ overflowX: 'auto', overscrollBehaviorX: 'contain' }),
  content: browserStyle({ display: 'block', userSelect: 'none', overflowAnchor: 'none' }),
  header: browserStyle({ position: 'sticky', top: 0, zIndex: 1 }),
  // Rows that come and go then make the browser lay out nothing around the table.
  body: browserStyle({ display: 'block', width: '100%', contain: 'strict' }),
  pinned: browserStyle({ position: 'sticky', left: 0, zIndex: 1 }),
});
