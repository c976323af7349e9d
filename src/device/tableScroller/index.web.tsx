import { useLayoutEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';
import { useLatestCallback } from '../useLatestCallback';
import type { PinnedComponent, TableScrollerComponent } from './types';

export const TableScroller: TableScrollerComponent = ({
  width,
  bodyHeight,
  header,
  children,
  initialY,
  scrollEnabled,
  ...reports
}) => {
  const scroller = useRef<ScrollView>(null);
  const [startY] = useState(initialY);
  const onViewport = useLatestCallback(reports.onViewport);

  // `onLayout` would come a frame late, and would not notice a scroll bar that appears.
  useLayoutEffect(() => {
    const element = scroller.current as unknown as HTMLElement;
    const report = () => onViewport({ width: element.clientWidth, height: element.clientHeight });
    element.scrollTop = startY;
    report();
    const observer = new ResizeObserver(report);
    observer.observe(element);
    return () => observer.disconnect();
  }, [onViewport, startY]);

  return (
    <ScrollView
      ref={scroller}
      style={scrollEnabled && styles.bothWays}
      contentContainerStyle={[styles.content, { width }]}
      scrollEnabled={scrollEnabled}
      scrollEventThrottle={1}
      onScroll={({ nativeEvent }) => reports.onScroll(nativeEvent.contentOffset)}
    >
      <View style={styles.header}>{header}</View>
      <View style={{ height: bodyHeight }}>{children}</View>
    </ScrollView>
  );
};

export const Pinned: PinnedComponent = ({ style, children }) => <View style={[style, styles.pinned]}>{children}</View>;

/** React Native's types do not know what only a browser has. */
const css = (style: object) => style as ViewStyle;

const styles = StyleSheet.create({
  bothWays: css({ overflowX: 'auto', overscrollBehaviorX: 'contain' }),
  content: css({ userSelect: 'none', overflowAnchor: 'none' }),
  header: css({ position: 'sticky', top: 0, zIndex: 1 }),
  pinned: css({ position: 'sticky', left: 0, zIndex: 1 }),
});
