import { useEffect, useRef } from 'react';
import { type NativeScrollEvent, ScrollView, View } from 'react-native';
import { approachedPage } from './approachedPage';
import type { PagerProps } from './types';

export function Pager({ index, onIndex, onApproach, children }: PagerProps) {
  const scroller = useRef<ScrollView>(null);
  const width = useRef(0);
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
        width.current = contentWidth / Math.max(children.length, 1);
        align();
      }}
      onScroll={({ nativeEvent }) => onApproach(approachedPage(positionOf(nativeEvent), index))}
      onMomentumScrollEnd={({ nativeEvent }) => onIndex(Math.round(positionOf(nativeEvent)))}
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

const positionOf = ({ contentOffset, layoutMeasurement }: NativeScrollEvent) =>
  contentOffset.x / (layoutMeasurement.width || 1);

const fill = { flex: 1 };
