/*
 * Shows pages side by side in a native scroll view that snaps to whole pages. The owner holds
 * `index`: scrolling reports the page being approached and the page come to rest, and a changed
 * `index` scrolls back into line without animation.
 */
import { useEffect, useRef } from 'react';
import { type NativeScrollEvent, ScrollView, View } from 'react-native';
import { approachedPage } from './approachedPage';
import type { PagerProps } from './types';

export function Pager({ index, onIndex, onApproach, children }: PagerProps) {
  const scroller = useRef<ScrollView>(null);
  const width = useRef(0);
  // Before the first layout the width is 0, so this goes to the start. The content size handler
  // then aligns again.
  const align = () => scroller.current?.scrollTo({ x: index * width.current, animated: false });
  useEffect(align, [index]);

  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      bounces={false}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      onContentSizeChange={(contentWidth) => {
        // The content is as wide as all pages together: 1170 for three pages makes 390 each. A
        // turned device changes this width and so realigns the page.
        width.current = contentWidth / Math.max(children.length, 1);
        align();
      }}
      onScroll={({ nativeEvent }) => onApproach(approachedPage(positionOf(nativeEvent), index))}
      onMomentumScrollEnd={({ nativeEvent }) => onIndex(Math.round(positionOf(nativeEvent)))}
      onScrollEndDrag={({ nativeEvent }) => {
        // A second swipe may bring the last page all the way, and an iPhone then tells of no momentum.
        const position = positionOf(nativeEvent);
        if (Math.abs(position - Math.round(position)) < AT_REST) onIndex(Math.round(position));
      }}
      style={fill}
      contentContainerStyle={{ width: `${children.length * 100}%` }}
    >
      {children.map((page, position) => (
        <View key={page.key} aria-hidden={position !== index} style={fill}>
          {page}
        </View>
      ))}
    </ScrollView>
  );
}

/** In pages: less than a point. */
const AT_REST = 0.001;

/**
 * An offset of 585 at a width of 390 is position 1.5. A width of 0 counts as 1, which avoids
 * dividing by zero.
 */
const positionOf = ({ contentOffset, layoutMeasurement }: NativeScrollEvent) =>
  contentOffset.x / (layoutMeasurement.width || 1);

const fill = { flex: 1 };
