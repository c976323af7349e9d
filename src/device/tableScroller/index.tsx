/*
 * Nests a vertical scroll view in a horizontal one, with the header between the two, so that the
 * header moves sideways with the body but stays when the body scrolls down. Each scroll view knows
 * one axis, and `report` joins it with the last value of the other. The sideways offset also goes
 * through a context to `Pinned`, which shifts by the same amount.
 */
import { createContext, use, useRef, useState } from 'react';
import { Animated, type NativeScrollEvent, type NativeSyntheticEvent, ScrollView, View } from 'react-native';
import { PullToRefresh } from '@/device/refreshControl';
import type { PinnedComponent, TableScrollerComponent } from './types';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

const SidewaysOffset = createContext<Animated.Value | number>(0);

export const TableScroller: TableScrollerComponent = (props) => {
  const { width, bodyHeight, header, children, initialY, scrollEnabled } = props;
  const [sideways] = useState(() => new Animated.Value(0));
  // Held in state, so that a later `initialY` does not move a table that is already in use.
  const [initialOffset] = useState({ x: 0, y: initialY });
  // Keeps the axis that an event does not carry: at y 300, a sideways scroll to 40 reports x 40
  // and y 300.
  const offset = useRef(initialOffset);
  const report = (axis: 'x' | 'y', { nativeEvent }: ScrollEvent) => {
    offset.current = { ...offset.current, [axis]: nativeEvent.contentOffset[axis] };
    props.onScroll(offset.current);
  };

  return (
    <SidewaysOffset value={sideways}>
      <Animated.ScrollView
        horizontal
        nestedScrollEnabled
        bounces={false}
        scrollEnabled={scrollEnabled}
        scrollEventThrottle={1}
        keyboardShouldPersistTaps="handled"
        onLayout={({ nativeEvent }) => props.onViewport(nativeEvent.layout)}
        onScroll={Animated.event([{ nativeEvent: { contentOffset: { x: sideways } } }], {
          useNativeDriver: true,
          // The native driver moves `sideways` without waiting for JavaScript. This listener only
          // informs the owner, and may run later.
          listener: (event: ScrollEvent) => report('x', event),
        })}
      >
        <View style={{ width }}>
          {header}
          <ScrollView
            nestedScrollEnabled
            contentOffset={initialOffset}
            scrollEnabled={scrollEnabled}
            scrollEventThrottle={1}
            keyboardShouldPersistTaps="handled"
            refreshControl={<PullToRefresh onRefresh={props.onPulled} />}
            onScroll={(event) => report('y', event)}
          >
            <View style={{ height: bodyHeight }}>{children}</View>
          </ScrollView>
        </View>
      </Animated.ScrollView>
    </SidewaysOffset>
  );
};

export const Pinned: PinnedComponent = ({ style, children }) => (
  <Animated.View style={[style, { zIndex: 1, transform: [{ translateX: use(SidewaysOffset) }] }]}>
    {children}
  </Animated.View>
);
