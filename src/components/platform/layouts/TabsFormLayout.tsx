/*
 * Joins a tab bar and a pager around one index, so that a press and a swipe go through the same
 * `choose`.
 */
import { useState } from 'react';
import { Keyboard, View } from 'react-native';
import { Pager } from '@/device/pager';
import type { TabsLayoutProps } from '@/quarl/platform/LayoutComponents';
import { TabBar } from './TabBar';

/** One page for each tab. A page is drawn when it first comes into view, and then stays as the user left it. */
export function TabsFormLayout({ labeledFormElements: tabs = [], activeIndex, onChangeTab }: TabsLayoutProps) {
  const [ownIndex, setOwnIndex] = useState(0);
  // An owner that passes `activeIndex` decides, and has to change it on `onChangeTab` for the tab
  // to move.
  const wanted = activeIndex ?? ownIndex;
  // An index without a tab, such as 7 of two, falls back to the first.
  const index = tabs[wanted] ? wanted : 0;

  const [drawn, setDrawn] = useState([index]);
  const draw = (page: number) => setDrawn((pages) => (pages.includes(page) ? pages : [...pages, page]));
  // Done while rendering, so that the chosen page is not shown empty first; the check keeps it
  // from repeating.
  if (!drawn.includes(index)) draw(index);

  const choose = (i: number) => {
    // A repeated choice of the current tab neither closes the keyboard nor tells the owner.
    if (i === index) return;
    Keyboard.dismiss();
    setOwnIndex(i);
    onChangeTab?.({ i });
  };

  return (
    <View style={fill}>
      <TabBar titles={tabs.map(({ title }) => title)} index={index} onChoose={choose} />
      <Pager index={index} onIndex={choose} onApproach={draw}>
        {tabs.map(({ title, childElement }, page) => (
          <View key={page} role="tabpanel" aria-label={title} style={fill}>
            {drawn.includes(page) && childElement}
          </View>
        ))}
      </Pager>
    </View>
  );
}

const fill = { flex: 1 };
