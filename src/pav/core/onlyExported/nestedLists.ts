/*
 * Holds the logic of nested lists and trees: which rows are active or folded, what a click
 * reports, and how a changed item gets into its list. Rows report a selection or a fold through
 * callbacks, and the list core answers a fold with a new `collapsedList`. In a tree, the item
 * reports its new and previous self, and the list uses the previous one to find the place to
 * replace. Nothing is stored here; the caller has to pass the results back in as props or state.
 */
import { chevronOf, foldStyleOf, type CoreContext } from '../context';
import { replaceAtIndex, safeGet, type Accessor } from '../utilities';
import { textThrough } from '../logic/listItem';

/** The selected item, or child, is known by its identity: an equal record is another one. */
interface Selecting {
  selectedItem: object;
  onSelectedItemChange(item: object): void;
}

type List = CoreContext<Selecting & { defaultCollapsed: boolean }, { collapsedList: readonly boolean[] }>;

export const pavNestedListCore = {
  // The flags match the items by position, so the list has to be built again when items are added,
  // removed or moved.
  getCollapsedList: ({ props, items = [] }: List & { items?: readonly object[] }) =>
    items.map(() => !!props?.defaultCollapsed),
  // Returns the changed part of the state: index 1 in [true, true] gives [true, false].
  handleIsCollapsedChange: ({ state, index = -1 }: List & { index?: number }) => ({
    collapsedList: replaceAtIndex(index, (isCollapsed) => !isCollapsed, state?.collapsedList ?? []),
  }),
  handleSelectedItemChange: ({ props, item }: List & { item?: object }) => select({ props }, item),
};

type Row = CoreContext<
  Selecting & {
    childrenAccessor: Accessor;
    iconAccessor: Accessor<string>;
    index: number;
    isCollapsed: boolean;
    isCollapsible: boolean;
    item: object;
    parentHasIcon: boolean;
    textAccessor: Accessor<string>;
    onIsCollapsedChange: (index: number) => void;
  }
> & { child?: object };

const getText = textThrough('textAccessor');
const getIcon = textThrough('iconAccessor');

export const pavNestedListItemCore = {
  getClassMap: ({ props }: Row) => ({ 'pav-nested-list-item--active': isSelected({ props }, props?.item) }),
  getChildClassMap: ({ props, child }: Row) => ({
    'pav-nested-list-item__child--active': isSelected({ props }, child),
    'pav-nested-list-item__child--iconed-parent': !!getIcon({ props }),
  }),
  getText,
  getIcon,
  // The child takes the place of the item in the props, so its text is read through the same
  // `textAccessor`.
  getChildText: ({ props, child }: Row) => getText({ props: { ...props, item: child } }),
  getChildren: ({ props }: Row) => childrenAt(props?.childrenAccessor, props?.item),
  // A row that is not collapsible shows its children even while `isCollapsed` is set.
  getChildrenStyle: ({ props }: Row) => foldStyleOf(!(props?.isCollapsed && props.isCollapsible)),
  getGlyphIconName: ({ props }: Row) => chevronOf(!props?.isCollapsed),
  // This looks at the field `children` whatever `childrenAccessor` says, unlike the list of
  // children and the click.
  getIsGlyphVisible: ({ props }: Row) => !!props?.isCollapsible && childrenAt('children', props.item).length > 0,
  handleChildClick: ({ props, child }: Row) => select({ props }, child),
  handleContentClick({ props }: Row) {
    // Without an accessor the click falls back to the field `children`, while `getChildren` then
    // lists nothing. A row with children is not selected by a click.
    if (!childrenAt(props?.childrenAccessor || 'children', props?.item).length) select({ props }, props?.item);
    // Folding is reported after any selection, and also for a row without children.
    if (props?.isCollapsible) props.onIsCollapsedChange?.(props.index ?? -1);
  },
};

export const pavNestedListChildItemCore = {
  getClassMap: ({ props }: Row) => ({
    'pav-nested-list-child-item--active': isSelected({ props }, props?.item),
    'pav-nested-list-child-item--iconed-parent': !!props?.parentHasIcon,
  }),
  getText,
  handleClick: ({ props }: Row) => select({ props }, props?.item),
};

const childrenAt = (accessor?: Accessor, item: object = {}) => safeGet<readonly object[]>([], accessor, item);

/**
 * Without the check on `item`, a missing item would equal a missing selection and count as
 * selected.
 */
const isSelected = ({ props }: CoreContext<Selecting>, item?: object) => !!item && item === props?.selectedItem;

const select = ({ props }: CoreContext<Selecting>, item: object = {}) => props?.onSelectedItemChange?.(item);

type Tree = CoreContext<{ items: readonly object[]; onItemsChange(items: object[]): void }>;

export const pavTreeListCore = {
  handleItemChange({ props, item, previousItem }: Tree & { item: object; previousItem: object }) {
    const items = props?.items ?? [];
    // The place is found by identity, so `previousItem` must be the very object in `items`, not a
    // copy. If it occurs twice, the first place is taken.
    props?.onItemsChange?.(replaceAtIndex(items.indexOf(previousItem), () => item, items));
  },
};

type TreeItem = CoreContext<{ item: object; onItemChange(item: object, previousItem?: object): void }>;

export const pavTreeItemCore = {
  // The new item goes first and the old one second; `props.item` must still be the old object for
  // the tree list to find it.
  handleItemChange: ({ props, item }: TreeItem & { item: object }) => props?.onItemChange?.(item, props.item),
};
