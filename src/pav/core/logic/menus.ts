import { chevronOf, foldStyleOf, type CoreContext, type CoreEvent, type NamedAction, type WithEvent } from '../context';

export interface MenuItem extends NamedAction {
  iconName?: string;
  /** An item that has any opens them as a menu, and does not act. */
  children?: readonly MenuItem[];
}

type Item = CoreContext<{ item: MenuItem; onSelect: (item: MenuItem, e?: CoreEvent) => void }>;

export const pavMenuItemCore = {
  getIsChevronVisible: ({ props }: Item) => !!props?.item?.children?.length,
  getIsIconVisible: ({ props }: Item) => !!props?.item?.iconName,
  getIconName: ({ props }: Item) => props?.item?.iconName ?? '',
  getText: ({ props }: Item) => props?.item?.text ?? '',
  handleClick: ({ props, e }: Item & WithEvent) => props?.onSelect?.(props.item ?? {}, e),

  // For documents and products that build on this; nothing here calls it.
  getClassMap: ({ props }: Item) => ({
    'pav-menu-item--actionable': !!(props?.item?.action || props?.item?.children?.length),
  }),
};

type UserMenu = CoreContext<object, { isOpen: boolean }>;

export const pavUserMenuCore = {
  getHeaderIconChevronIconName: ({ state }: UserMenu) => chevronOf(state?.isOpen),
  handleHeaderClick: ({ state }: UserMenu) => ({ isOpen: !state?.isOpen }),

  // For documents and products that build on this; nothing here calls it.
  getItemsStyle: ({ state }: UserMenu) => foldStyleOf(state?.isOpen),
};

export const pavUserMenuItemCore = {
  handleClick: ({ props }: CoreContext<{ onClick: () => void }>) => props?.onClick?.(),
};
