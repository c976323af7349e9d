import { observer } from 'mobx-react-lite';
import {
  type Key,
  type ReactElement,
  type ReactNode,
  type RefObject,
  useEffect,
  useLayoutEffect,
  useReducer,
  useRef,
  useState,
} from 'react';
import { Dimensions, ScrollView, type ScrollViewProps, View } from 'react-native';
import type { ListPlace } from '@/core/stores/dialogs/ListPlace';
import { isStaleScroll } from '@/device/browser/isStaleScroll';
import { browserStyle } from '@/device/browserStyle';
import { childOrder } from '@/device/childOrder';
import { layoutHold } from '@/device/modalWindow/layoutHold';
import { scrolling } from '@/device/scrolling';
import { RowViews } from './RowViews';
import { RowWindow } from './RowWindow';

interface RowsProps<Item> {
  items: readonly Item[];
  idOf: (item: Item, index: number) => string;
  /** Each row must come to exactly one view, and carry the key. */
  renderRow: (item: Item, index: number, key: Key) => ReactElement;
  /** A new value says that all rows may have another height now. */
  rowShape?: unknown;
  /** Called once for each end that comes near, and again whenever it is reached. */
  onEndNear?: () => void;
}

interface Props<Item> extends RowsProps<Item>, ScrollViewProps {
  /** The closer it is, the fewer rows are drawn in vain at first. */
  guessedRowHeight?: number;
  /** Where the list starts; it keeps it up to date. */
  place?: ListPlace;
  /** Shown below the rows. */
  children?: ReactNode;
}

/** A scroll view that draws only the rows near its window. They may have any height, and change it. */
export function VirtualList<Item>(props: Props<Item>) {
  const { items, idOf, renderRow, rowShape, onEndNear, guessedRowHeight = 60, place, children, ...scrollProps } = props;
  const [window] = useState(() => new RowWindow(guessedRowHeight, Dimensions.get('window').height, place?.row));
  const scroller = useRef<ScrollView>(null);
  useEffect(() => () => window.stop(), [window]);
  useEffect(() => place?.showIn(window), [place, window]);

  const reportedEnd = useRef<{ count: number; last?: Item }>(undefined);
  const watchEnd = () => {
    const reported = reportedEnd.current;
    const end = window.isNearEnd ? { count: items.length, last: items.at(-1) } : undefined;
    reportedEnd.current = end;
    if (end && (end.count !== reported?.count || end.last !== reported.last)) onEndNear?.();
  };

  return (
    <ScrollView
      {...scrollProps}
      ref={scroller}
      scrollEventThrottle={1}
      contentContainerStyle={ownAnchoring}
      maintainVisibleContentPosition={scrolling.runsOnOwnThread ? followAnchor : undefined}
      onLayout={({ nativeEvent: { layout } }) => {
        // On a hidden tab there is nothing to measure.
        // A row whose signature pad or picker is open stays, though turning the device may put it out of sight.
        if (layout.height > 0) layoutHold.whenFree(() => window.resize(layout.height));
        watchEnd();
      }}
      onScroll={(event) => {
        if (isStaleScroll(event.nativeEvent)) return;
        const wasAtEnd = window.isAtEnd;
        window.scrollTo(event.nativeEvent.contentOffset.y);
        if (window.isAtEnd && !wasAtEnd) reportedEnd.current = undefined;
        place?.moveTo(window.topRow);
        watchEnd();
        scrollProps.onScroll?.(event);
      }}
    >
      <Rows {...{ items, idOf, renderRow, rowShape, window, scroller }} onMeasured={watchEnd} />
      {children}
    </ScrollView>
  );
}

const Rows = observer(function Rows<Item>(
  props: RowsProps<Item> & { window: RowWindow; scroller: RefObject<ScrollView | null>; onMeasured: () => void },
) {
  const { items, rowShape, window, scroller } = props;
  const drawn = window.rowsOf(items.length);
  const [rowViews] = useState(() => new RowViews());
  const shown = items.slice(drawn.first, drawn.end);
  const ids = shown.map((item, position) => props.idOf(item, drawn.first + position));
  const views = rowViews.viewsOf(ids, items, drawn.isRushing && Boolean(childOrder.show));
  const column = useRef<View>(null);
  const wantedOffset = useRef<number>(undefined);
  const [anchorTop, moveAnchor] = useReducer((top: number, way: number) => top + way, 0);
  // An observer hears of changes only after its first frame, and that one must be right too.
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);

  const measure = () => {
    const heights: number[] = [];
    Array.from(column.current?.children ?? []).forEach((row, place) => {
      heights[views[place]!.position] = (row as unknown as HTMLElement).offsetHeight;
    });
    // On a hidden tab nothing has a size.
    const isShown = heights.length > 0 && (column.current as unknown as HTMLElement).offsetWidth > 0;
    const correction = isShown ? window.measure(drawn.first, heights) : undefined;
    const canMoveAnchor = scrolling.runsOnOwnThread && wantedOffset.current === undefined;
    if (canMoveAnchor && correction?.by !== undefined) moveAnchor(correction.by);
    else wantedOffset.current = correction?.to ?? wantedOffset.current;
    // With new room above the rows another drawing follows, and only after it is the offset right.
    if (window.rowsOf(items.length) !== drawn) return drawAgain();
    if (wantedOffset.current !== undefined) {
      // The first measures come too early: React attaches the scroller after its rows.
      if (!scroller.current) return drawAgain();
      scroller.current.scrollTo({ y: wantedOffset.current, animated: false });
    }
    wantedOffset.current = undefined;
    props.onMeasured();
  };
  useLayoutEffect(() => window.forgetHeights(), [window, rowShape]);
  useLayoutEffect(() => {
    if (column.current)
      childOrder.show?.(
        column.current,
        views.map(({ position }) => drawn.first + position),
      );
    measure();
  });

  return (
    <>
      <View
        ref={column}
        role={items.length > 0 ? 'grid' : undefined}
        aria-rowcount={items.length || undefined}
        collapsable={false}
        style={{ paddingTop: drawn.above, paddingBottom: drawn.below }}
        onLayout={() => window.rowsOf(items.length) === drawn && measure()}
      >
        {views.map(({ key, position }) => props.renderRow(shown[position]!, drawn.first + position, key))}
      </View>
      {scrolling.runsOnOwnThread && <View testID="scrollAnchor" style={{ position: 'absolute', top: anchorTop }} />}
    </>
  );
});

/**
 * `scrollTo` would end a fling. A phone keeps its speed when it follows a child that has moved: here the anchor, which
 * it takes wherever it stands, because it is the last.
 */
const followAnchor = { minIndexForVisible: 1 };

/** A browser would correct the offset a second time, and follow a row that a refresh has moved far away. */
const ownAnchoring = browserStyle({ overflowAnchor: 'none' });
