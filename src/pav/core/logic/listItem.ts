/*
 * Holds the logic of a list row and of the action control that goes with an item. Functions take a
 * context of props, state and event, and give back class flags, texts or a partial state such as
 * the hover flag; nothing is kept here between calls. Texts come from the item through accessors
 * given in props, by way of textThrough. Clicks go out to the owner's callbacks, and the
 * multiselect props decide whether a click on the row selects or toggles.
 */
import { stopEvent, type CoreContext, type CoreEvent, type NamedAction, type WithEvent } from '../context';
import { safeGet, type Accessor } from '../utilities';

export type ListItemType = 'single' | 'double' | 'triple';

/** A row shows records of any shape, so its owner's callbacks may take them for what they are. */
export type ItemHandler = (item: any, e?: CoreEvent) => void;

/**
 * The shape picks the display: a function becomes one direct action, an array becomes the entries
 * of an overflow, and a missing value shows neither.
 */
export type ListItemAction = ((item: any) => void) | readonly NamedAction[];

export interface ItemAccessors {
  iconAccessor?: Accessor<string>;
  pictureAccessor?: Accessor<string>;
  primaryTextAccessor?: Accessor<string>;
  secondaryTextAccessor?: Accessor<string>;
  tertiaryTextAccessor?: Accessor<string>;
}

type ListItem = CoreContext<
  ItemAccessors & {
    isDisabled: boolean;
    isMultiselectActive: boolean;
    isMultiselectEnabled: boolean;
    isScreenWide: boolean;
    isSelected: boolean;
    item: object;
    type: ListItemType;
    onSelect: ItemHandler;
    onToggle: ItemHandler;
  },
  { isHovered: boolean }
>;

/** Makes the getter of the text that the accessor in one prop finds in the prop `item`. */
export const textThrough =
  <Name extends string>(name: Name) =>
  ({ props }: { props?: { [Key in Name]?: Accessor } & { item?: object } }): string =>
    safeGet('', props?.[name], props?.item ?? {});

/**
 * An item without own enumerable keys counts as no item, so the second and third lines stay hidden
 * for an empty object even when their accessors are set.
 */
const hasItem = ({ props }: ListItem) => Object.keys(props?.item ?? {}).length > 0;

export const pavListItemCore = {
  getClassMap: ({ props }: ListItem) => ({
    'pav-list-item--active': !!props?.isSelected,
    'pav-list-item--disabled': !!props?.isDisabled,
    'pav-list-item--single-line': (props?.type ?? 'single') === 'single',
    'pav-list-item--double-line': props?.type === 'double',
    'pav-list-item--triple-line': props?.type === 'triple',
  }),
  getIsCheckboxVisible: ({ props, state }: ListItem) =>
    !!(props?.isMultiselectActive || (props?.isScreenWide && state?.isHovered)),
  getIsIconVisible: ({ props }: ListItem) => !!props?.iconAccessor,
  // With both accessors set the icon wins, so icon and picture are not shown together.
  getIsPictureVisible: ({ props }: ListItem) => !props?.iconAccessor && !!props?.pictureAccessor,
  getIsSecondaryTextVisible: ({ props }: ListItem) => hasItem({ props }) && !!props?.secondaryTextAccessor,
  getIsTertiaryTextVisible: ({ props }: ListItem) => hasItem({ props }) && !!props?.tertiaryTextAccessor,
  getItemIcon: textThrough('iconAccessor'),
  getItemPicture: textThrough('pictureAccessor'),
  getItemPrimaryText: textThrough('primaryTextAccessor'),
  getItemSecondaryText: textThrough('secondaryTextAccessor'),
  getItemTertiaryText: textThrough('tertiaryTextAccessor'),
  handleClick({ props = {}, e }: ListItem & WithEvent) {
    const { isDisabled, isMultiselectActive, isMultiselectEnabled = true, item = {}, onSelect, onToggle } = props;
    // Leaves before stopEvent, so a click on a disabled row passes on untouched.
    if (isDisabled) return;
    stopEvent(e);
    // Toggling needs both flags: active with the enabled prop left out toggles, since that prop
    // defaults to true, while active with enabled set to false still selects.
    const report = isMultiselectEnabled && isMultiselectActive ? onToggle : onSelect;
    report?.(item, e);
  },

  // For documents and products that build on this; nothing here calls these.
  handleCheckboxClick({ props, e }: ListItem & WithEvent) {
    if (props?.isDisabled) return;
    stopEvent(e);
    props?.onToggle?.(props.item ?? {});
  },
  handleMouseEnter: () => ({ isHovered: true }),
  handleMouseLeave: () => ({ isHovered: false }),
};

type Action = CoreContext<{ action: ListItemAction; isSelected: boolean; item: object }>;

export const pavListItemActionCore = {
  getIsActionVisible: ({ props }: Action) => typeof props?.action === 'function',
  handleActionClick({ props, e }: Action & WithEvent) {
    if (typeof props?.action !== 'function') return;
    stopEvent(e);
    props.action(props.item ?? {});
  },

  // For documents and products that build on this; nothing here calls these.
  getClassMap: ({ props }: Action) => ({ 'pav-list-item-action--active': !!props?.isSelected }),
  getIsOverflowVisible: ({ props }: Action) => Array.isArray(props?.action),
  getOverflowItems: ({ props }: Action): NamedAction[] => (Array.isArray(props?.action) ? props.action : []),
};
