/*
 * Draws tabs in a horizontal scroller and brings the chosen one into view. It does not keep the
 * choice itself: the owner passes `index` and has to change it on `onChoose`. Layout events report
 * the bar's width and the place of each tab, and from these follow the greatest width of a tab and
 * the scroll position.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { type LayoutRectangle, Pressable, ScrollView, Text, View } from 'react-native';
import { getFormLayoutStyles } from './getFormLayoutStyles';

interface Props {
  titles: readonly (string | undefined)[];
  index: number;
  onChoose: (index: number) => void;
}

/**
 * Tabs that share the width, or scroll when they need more; two always fit. The chosen one moves to the middle.
 */
export const TabBar = observer(function TabBar({ titles, index, onChoose }: Props) {
  const styles = getFormLayoutStyles();
  const scroller = useRef<ScrollView>(null);
  // Stays 0 until the first layout, and so long the tabs have no limit. At 360, two tabs may take
  // 180 each, and three or more about 163 each.
  const [width, setWidth] = useState(0);
  const [places, setPlaces] = useState<Record<number, LayoutRectangle>>({});

  // The edge of a third one shows that there are more.
  const maxWidth = width > 0 ? width / Math.min(2.2, titles.length) : undefined;
  const place = places[index];
  // In a bar of 360, a tab at 300 that is 100 wide scrolls to 300 + (100 - 360) / 2 = 170. Near
  // the start the sum is negative and 0 is used.
  useEffect(() => {
    if (place) scroller.current?.scrollTo({ x: Math.max(0, place.x + (place.width - width) / 2) });
  }, [place, width]);

  return (
    <ScrollView
      ref={scroller}
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={styles.tabBar}
      contentContainerStyle={styles.tabs}
    >
      {titles.map((title, position) => (
        <Pressable
          key={position}
          role="tab"
          aria-selected={position === index}
          onPress={() => onChoose(position)}
          onLayout={({ nativeEvent: { layout } }) => setPlaces((known) => ({ ...known, [position]: layout }))}
          style={({ pressed }) => [styles.tab, { maxWidth }, pressed && styles.pressedTab]}
        >
          <Text style={[styles.label, position === index && styles.chosenLabel]}>{title}</Text>
          {position === index && <View style={styles.underline} />}
        </Pressable>
      ))}
    </ScrollView>
  );
});
