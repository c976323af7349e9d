/*
 * Shows `items` as a scrolling column with one `itemComponent` for each. The class declares no
 * selection state of its own: `pavListCore` works out from the props whether a row is selected and
 * of what type it is. Presses travel back from the row through `handleSelect` or `handleToggle` to
 * the same core, together with the list's current props.
 */
import type { ComponentType } from 'react';
import { FlatList, View, type ViewProps } from 'react-native';
import { pavListCore, type DisplayMode, type SelectionProps } from '../../core/logic/list';
import type { ItemAccessors, ItemHandler, ListItemAction } from '../../core/logic/listItem';
import { createStyleSheet } from '../createStyleSheet';
import { ResponsiveComponent } from '../base/ResponsiveComponent';
import type { StyleContext, Styled } from '../base/styling';
import { layoutVariables, themeNamed } from '../themes';
import { getExtraProps, type Declared, type WithExtra } from '../utilities';
import { PavListItem } from './PavListItem';

/** What the list hands to every row as it is. */
interface RowProps extends ItemAccessors {
  action?: ListItemAction;
  actionIconName?: string;
  actionIconSrc?: string;
  isInSidebar?: boolean;
  isMultiselectActive?: boolean;
  isMultiselectEnabled?: boolean;
  rowHeight?: number;
}

interface Props extends RowProps, SelectionProps, Styled {
  className?: string;
  displayMode?: DisplayMode;
  isInternalScrollEnabled?: boolean;
  isSelectAllEnabled?: boolean;
  /** Gets the props of a `PavListItem`. */
  itemComponent: ComponentType<any>;
  items: readonly object[];
  selectAllText?: string;
}

/**
 * Serves twice: as defaults of the list and as the set of names that `renderRow` passes down, so a
 * prop missing here does not reach the rows. The values are undefined on purpose, because React
 * then applies the row's own defaults; `isMultiselectEnabled`, for one, becomes true in
 * `PavListItem`.
 */
const rowDefaults: Declared<RowProps> = {
  action: undefined,
  actionIconName: undefined,
  actionIconSrc: undefined,
  iconAccessor: undefined,
  isInSidebar: undefined,
  isMultiselectActive: undefined,
  isMultiselectEnabled: undefined,
  pictureAccessor: undefined,
  primaryTextAccessor: undefined,
  rowHeight: undefined,
  secondaryTextAccessor: undefined,
  tertiaryTextAccessor: undefined,
};

export class PavList extends ResponsiveComponent<WithExtra<Props, ViewProps>> {
  static defaultProps: Declared<Props> = {
    ...rowDefaults,
    className: undefined,
    displayMode: undefined,
    idAccessor: undefined,
    isInternalScrollEnabled: undefined,
    isSelectAllEnabled: undefined,
    itemComponent: PavListItem,
    items: [],
    onSelectedIdChange: undefined,
    onSelectedIdsChange: undefined,
    onSelectedItemChange: undefined,
    onSelectedItemsChange: undefined,
    selectAllText: undefined,
    selectedId: undefined,
    selectedIds: undefined,
    selectedItem: undefined,
    selectedItems: undefined,
    style: {},
  };

  readonly core = pavListCore;

  /**
   * `FlatList` skips rendering while its props are unchanged, and a new selection leaves `items`
   * as it was; `extraData` is what makes the rows redraw. With "handled" taps, a press on a row
   * counts even while the keyboard is open.
   */
  render() {
    const styles = getPavListStyles();
    return (
      <View style={[styles.base, this.props.style]} {...getExtraProps(this)}>
        <View style={styles.column}>
          <FlatList
            data={this.props.items}
            extraData={this.props}
            keyExtractor={keyOf}
            keyboardShouldPersistTaps="handled"
            renderItem={this.renderRow}
            style={styles.rows}
          />
        </View>
      </View>
    );
  }

  /**
   * A field and not a method, so that `this` is bound and `FlatList` gets the same function at
   * each render.
   */
  private readonly renderRow = ({ item }: { item: object }) => {
    const { core, props } = this;
    const rowProps = Object.fromEntries(Object.entries(props).filter(([name]) => Object.hasOwn(rowDefaults, name)));
    return (
      <props.itemComponent
        {...rowProps}
        isSelected={core.getIsSelected({ props, item })}
        item={item}
        onSelect={this.handleSelect}
        onToggle={this.handleToggle}
        type={core.getType(this)}
      />
    );
  };

  /**
   * The handlers read `this.props` at the time of the press, so a row drawn earlier still acts on
   * the latest selection.
   */
  readonly handleSelect: ItemHandler = (item, e) => this.core.handleSelect({ props: this.props, item, e });
  readonly handleToggle: ItemHandler = (item, e) => this.core.handleToggle({ props: this.props, item, e });
}

/**
 * The prefixes keep the two kinds of key apart: an item with id 3 gives "id 3", while one without
 * an id at index 3 gives "place 3". An id of 0 or an empty string still counts as an id.
 */
const keyOf = ({ id }: { id?: number | string }, index: number) => (id == null ? `place ${index}` : `id ${id}`);

/**
 * Only a tablet in landscape limits the width of the rows and draws lines at their sides;
 * elsewhere they fill the column. It runs at each render, as the layers depend on the window at
 * that moment.
 */
const getPavListStyles = ({ themeName }: StyleContext = {}) =>
  createStyleSheet({
    common: {
      base: { flex: 1, zIndex: 0 },
      column: { flex: 1, alignItems: 'center' },
      rows: { width: '100%' },
    },
    tabletLandscape: {
      rows: {
        maxWidth: layoutVariables.maxWidthMobile,
        borderColor: themeNamed(themeName).borderColor,
        borderLeftWidth: 1,
        borderRightWidth: 1,
      },
    },
  });
