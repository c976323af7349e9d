import { useLayoutEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';
import { isStaleScroll } from '@/device/browser/isStaleScroll';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import type { PinnedComponent, TableScrollerComponent } from './types';

export const TableScroller: TableScrollerComponent = (props) => {
  const { width, bodyHeight, header, children, scrollEnabled } = props;
  const scroller = useRef<ScrollView>(null);
  const [startY] = useState(props.initialY);
  const onViewport = useLatestCallback(props.onViewport);
  const onScroll = useLatestCallback(props.onScroll);

  // `onLayout` would come a frame late, and would not notice a scroll bar that appears.
  useLayoutEffect(() => {
    const element = scroller.current as unknown as HTMLElement;
    const report = () => onViewport({ width: element.clientWidth, height: element.clientHeight });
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
