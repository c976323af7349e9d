/*
 * Holds the logic of a menu that shows one level at a time. The menu core turns the transition's
 * current payload into props for a page, and the page core answers clicks by building the next
 * `MenuLevel` and passing it to the callbacks in those props. No state is kept here: the level
 * travels in the payload, and its stack alone tells how to get back.
 */
import { ROW_HEIGHT, type CoreContext, type WithEvent } from '../context';
import type { MenuItem } from '../logic/menus';

/** One level of a menu that is shown level by level. */
export interface MenuLevel {
  items: readonly MenuItem[];
  /** The levels that were left, from the root down, each with the text of the item through which it was left. */
  ancestorStack: readonly { items: readonly MenuItem[]; text?: string }[];
}

type GoTo = (level: MenuLevel) => void;

type Menu = CoreContext<{ actionArguments: unknown[]; itemComponent: unknown; onPageChange: GoTo }> & {
  transition?: { payload?: Partial<MenuLevel>; goBack?: GoTo; goForward?: GoTo; reset?: () => void };
};

export const pavMenuCore = {
  getTransitionPageProps({ props, transition }: Menu) {
    // Wraps a transition step so that `onPageChange` hears of the new level first, with the same
    // arguments. Either of the two may be missing without stopping the other.
    const reportAnd =
      (go?: GoTo): GoTo =>
      (...args) => {
        props?.onPageChange?.(...args);
        go?.(...args);
      };
    return {
      actionArguments: props?.actionArguments ?? [],
      itemComponent: props?.itemComponent,
      ancestorStack: transition?.payload?.ancestorStack ?? [],
      items: transition?.payload?.items ?? [],
      onParentMenuOpen: reportAnd(transition?.goBack),
      onSubMenuOpen: reportAnd(transition?.goForward),
      onReset: transition?.reset,
    };
  },
  getTransitionStyle({ transition }: Menu) {
    const { items = [], ancestorStack = [] } = transition?.payload ?? {};
    // Below the root the page has one more row, for going back: two items there take three rows.
    const goBackRows = ancestorStack.length ? 1 : 0;
    return { height: ROW_HEIGHT * (items.length + goBackRows) };
  },
};

type MenuPage = CoreContext<
  MenuLevel & { actionArguments: unknown[]; onParentMenuOpen: GoTo; onSubMenuOpen: GoTo; onReset: () => void }
>;

export const pavMenuPageCore = {
  getIsGoBackVisible: ({ props }: MenuPage) => !!props?.ancestorStack?.length,
  getGoBackText: ({ props }: MenuPage) => props?.ancestorStack?.at(-1)?.text ?? '',
  handleGoBackClick({ props = {}, e }: MenuPage & WithEvent) {
    const { ancestorStack = [], onParentMenuOpen } = props;
    // The last stack entry holds the items of the level above, so it becomes the current level and
    // leaves the stack. With an empty stack the reported level has no items.
    onParentMenuOpen?.({ ancestorStack: ancestorStack.slice(0, -1), items: ancestorStack.at(-1)?.items ?? [] });
    e?.stopPropagation();
  },
  handleItemSelect({ props = {}, item, e }: MenuPage & WithEvent & { item?: MenuItem }) {
    const { actionArguments = [], ancestorStack = [], items = [], onReset, onSubMenuOpen } = props;
    // An empty `children` array counts as none, so such an item runs its action.
    if (item?.children?.length) {
      onSubMenuOpen?.({ ancestorStack: [...ancestorStack, { items, text: item.text }], items: item.children });
      e?.stopPropagation();
    } else {
      // The event comes after the configured arguments, so its position depends on how many there
      // are.
      item?.action?.(...actionArguments, e);
      // On the root level there is nothing to return from, so no reset is asked for.
      if (ancestorStack.length) onReset?.();
    }
  },
};
