/*
 * Draws log entries as a scrolling list sorted by time, then status, then message. Field names
 * come as accessors, used here for sorting and for keys and passed on to the rows. It is a class
 * so that an owner with a ref can call `sortItems` and get the entries in the same order as the
 * list uses.
 */
import { Component, type ComponentType } from 'react';
import { ScrollView, type ViewProps } from 'react-native';
import { layoutVariables } from '@/pav/components/themes';
import { splitProps } from '../../splitProps';
import type { Style, Styles } from '../looks';
import {
  fieldOf,
  VisualizationLogListItem,
  type LogAccessors,
  type LogListItemProps,
} from './VisualizationLogListItem';

interface Props extends LogAccessors, ViewProps {
  items?: readonly object[];
  sortOrder?: 'asc' | 'desc';
  itemComponent?: ComponentType<LogListItemProps>;
}

const accessorNames = ['idAccessor', 'timestampAccessor', 'statusAccessor', 'messageAccessor'] as const;

/** Log entries by time. They are drawn again only when their number or the order changes. */
export class VisualizationLogList extends Component<Props> {
  /**
   * New accessors, a new style or an equal number of other entries do not cause a drawing by
   * themselves. An owner that replaces an entry sees it with the next change of count or order.
   */
  shouldComponentUpdate({ items, sortOrder }: Props) {
    return items?.length !== this.props.items?.length || sortOrder !== this.props.sortOrder;
  }

  sortItems() {
    return visualizationLogListCore.sortItems({ props: this.props });
  }

  getItemKey(item: object) {
    return visualizationLogListCore.getItemKey({ props: this.props, item });
  }

  render() {
    // The items and the order are taken out here so that they do not reach the ScrollView.
    const {
      items: _items,
      sortOrder: _sortOrder,
      itemComponent: Row = VisualizationLogListItem,
      style,
      ...others
    } = this.props;
    const [accessors, extraProps] = splitProps(others, accessorNames);
    const styles = getVisualizationLogListStyles(style);
    const keys = new Set<string>();
    return (
      <ScrollView {...extraProps} style={styles.base} contentContainerStyle={styles.contentContainer}>
        {this.sortItems().map((item, place) => {
          const ownKey = this.getItemKey(item);
          // Equal entries would share a key, so a repeat gets its place added: three entries with
          // the key '5-info-a' at places 0 to 2 become '5-info-a', '5-info-a#1' and '5-info-a#2'.
          const key = keys.has(ownKey) ? `${ownKey}#${place}` : ownKey;
          keys.add(key);
          return <Row key={key} {...accessors} item={item} />;
        })}
      </ScrollView>
    );
  }
}

const visualizationLogListCore = {
  getItemKey({ props, item }: { props: Props; item: object }) {
    const { idAccessor, timestampAccessor, statusAccessor, messageAccessor } = props;
    // An id is used alone if its accessor is given. Otherwise time, status and message are joined,
    // as in '5-info-a'; a missing field leaves its part empty.
    const accessors = idAccessor ? [idAccessor] : [timestampAccessor, statusAccessor, messageAccessor];
    return accessors.map((accessor) => fieldOf(item, accessor)).join('-');
  },

  sortItems({ props }: { props: Props }) {
    const { items = [], sortOrder = 'desc', timestampAccessor, statusAccessor, messageAccessor } = props;
    // Sorts a copy, because `sort` works in place and the array belongs to the owner. Entries
    // equal in all three fields keep their given order.
    return [...items].sort((one, other) => {
      const both = (accessor?: string) => [fieldOf(one, accessor), fieldOf(other, accessor)] as const;
      const byTime = compareTimes(...both(timestampAccessor));
      // A result of 0 passes the decision to the next field. The sign is turned for the time
      // alone, so status and message ascend in both directions.
      return (
        (sortOrder === 'asc' ? byTime : -byTime) ||
        compare(...both(statusAccessor)) ||
        compare(...both(messageAccessor))
      );
    });
  },
};

type Field = string | number;

/**
 * Gives -1, 0 or 1: for 4 and 20 it is 0 - 1 = -1. In `compareTimes`, '' against 5 gives 1 - 0 =
 * 1, which 'desc' turns into -1, so the entry without a time leads.
 */
const compare = (one: Field, other: Field) => Number(one > other) - Number(one < other);

/** An entry without a time counts as the latest. */
const compareTimes = (one: Field, other: Field) => Number(one === '') - Number(other === '') || compare(one, other);

const { marginM, marginS } = layoutVariables;

const getVisualizationLogListStyles = (style: Style) =>
  ({
    base: [{ flex: 1 }, style],
    contentContainer: { paddingTop: marginS, paddingBottom: marginS + marginM },
  }) satisfies Styles;
