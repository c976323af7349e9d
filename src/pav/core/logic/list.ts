/*
 * Holds the logic of a list: which rows are selected, which layout a row needs, which items pass
 * the filters and when the list is compact. Selection works on ids and on items side by side, and
 * the list core takes those functions over by spreading the selection manager. Changes to the
 * selection are told to listeners, and the new selection has to come back through the props;
 * compactness is returned as state.
 */
import type { CoreContext, WithEvent } from '../context';
import { MAX_WIDTH_MOBILE } from '../screen';
import { safeGet, toggleInArray, type Accessor } from '../utilities';
import { pavFilterServiceCore, type PropertyFilter } from './filterService';
import type { ItemAccessors, ListItemType } from './listItem';

type Id = number | string;

/** The owner holds the selection, as ids or as items, one or several. */
export interface SelectionProps {
  idAccessor?: Accessor<Id>;
  selectedId?: Id;
  selectedIds?: readonly Id[];
  selectedItem?: object;
  selectedItems?: readonly object[];
  onSelectedIdChange?(id: Id): void;
  onSelectedIdsChange?(ids: Id[]): void;
  onSelectedItemChange?(item: object): void;
  onSelectedItemsChange?(items: object[]): void;
}

type Selection = CoreContext<SelectionProps> & WithEvent & { item?: object };

/**
 * Gives undefined for a missing item as well as for an item without an id, so callers test against
 * undefined and let 0 through.
 */
const idOf = ({ props, item }: Selection) => item && safeGet<Id | undefined>(undefined, props?.idAccessor, item);

export const selectionManager = {
  getIsSelected({ props = {}, item }: Selection) {
    // Without the check for undefined, an item that has no id would equal an unset `selectedId`
    // and appear selected.
    const isAmong = <Value>(value?: Value, one?: Value, several: readonly Value[] = []) =>
      value !== undefined && (value === one || several.includes(value));
    return (
      isAmong(idOf({ props, item }), props.selectedId, props.selectedIds) ||
      isAmong(item, props.selectedItem, props.selectedItems)
    );
  },
  // Both listeners may be called for one selection, the id first; an item without an id is still
  // told as an item.
  handleSelect({ props, item }: Selection) {
    const id = idOf({ props, item });
    if (id !== undefined) props?.onSelectedIdChange?.(id);
    if (item) props?.onSelectedItemChange?.(item);
  },
  // Ids and items are toggled independently, each against its own list, so an owner who uses one
  // kind can leave the other out. An unset list counts as empty, which makes the first toggle add.
  handleToggle({ props, item }: Selection) {
    const id = idOf({ props, item });
    if (id !== undefined) props?.onSelectedIdsChange?.(toggleInArray(id, props.selectedIds ?? []));
    if (item) props?.onSelectedItemsChange?.(toggleInArray(item, props.selectedItems ?? []));
  },
};

export type DisplayMode = 'compact' | 'wide' | 'auto';

type List = CoreContext<
  ItemAccessors & {
    displayMode: DisplayMode;
    filters: readonly PropertyFilter[];
    idAccessor: Accessor<Id>;
    isInternalScrollEnabled: boolean;
    isMultiselectActive: boolean;
    isMultiselectEnabled: boolean;
    isSelectAllEnabled: boolean;
    items: readonly object[];
    selectAllText: string;
  },
  { isCompact: boolean }
>;

/**
 * All three flags have to be set; the toolbar's style hides it otherwise.
 */
const getIsSelectAllVisible = ({ props }: List) =>
  !!(props?.isMultiselectActive && props.isMultiselectEnabled && props.isSelectAllEnabled);

export const pavListCore = {
  ...selectionManager,
  // The third text decides first, so a list with a tertiary accessor is "triple" even without a
  // secondary one.
  getType({ props }: List): ListItemType {
    if (props?.tertiaryTextAccessor) return 'triple';
    return props?.secondaryTextAccessor ? 'double' : 'single';
  },
  getIsSelectAllVisible,

  // For documents and products that build on this; nothing here calls these.
  getClassMap: ({ props, state }: List) => ({
    'pav-list--compact': !!state?.isCompact,
    'pav-list--no-scroll': props?.isInternalScrollEnabled === false,
  }),
  getFilteredItems: ({ props }: List) => pavFilterServiceCore.filterList(props?.items ?? [], props?.filters ?? []),
  getSelectAllText: ({ props }: List) => props?.selectAllText ?? 'Select All',
  getToolbarStyle: (context: List) => (getIsSelectAllVisible(context) ? {} : { display: 'none' }),
  // Without an id accessor the key is the position, which shifts when items are inserted or
  // filtered.
  getItemKey: ({ props, item, index = 0 }: List & { item?: object; index?: number }) =>
    props?.idAccessor ? idOf({ props, item }) : index,
  // A fixed mode ignores the width. Otherwise, also when no mode is given, the list is compact up
  // to and including the limit, and a missing element counts as width 0 and so as compact.
  handleResize({ props, element }: List & { element?: { offsetWidth: number } }) {
    const mode = props?.displayMode;
    return { isCompact: mode === 'compact' || (mode !== 'wide' && (element?.offsetWidth ?? 0) <= MAX_WIDTH_MOBILE) };
  },
};
