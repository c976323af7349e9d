/*
 * Works out which items a page shows and turns its buttons and dropdown into calls to the owner.
 * Everything is derived afresh from the props by `pagingOf`, and no state is kept, so a new page
 * or size takes effect once the owner passes it back in.
 */
import { clamp } from '@/device/basics';
import type { CoreContext } from '../context';

const ALL = 'All';

type PageSize = number | typeof ALL;

interface Props {
  /** Counted from 1. */
  activePage: number;
  isAllChoiceDisabled: boolean;
  itemCount: number;
  itemsPerPage: PageSize;
  itemsPerPageChoices: readonly number[];
  ofTotalTextFormatter: (first: number, last: number, total: number) => string;
  onActivePageChange: (page: number) => void;
  onItemsPerPageChange: (choice: PageSize) => void;
}

type Pager = CoreContext<Props>;

export const pavDataPagerCore = {
  getPageCount: (context: Pager) => pagingOf(context).pageCount,
  getActivePage: (context: Pager) => pagingOf(context).page,
  getFirstItemNumber: (context: Pager) => pagingOf(context).first,
  getLastItemNumber: (context: Pager) => pagingOf(context).last,
  getOfTotalText(context: Pager) {
    const { first, last, itemCount } = pagingOf(context);
    const format = context.props?.ofTotalTextFormatter ?? (() => `${first}-${last} of ${itemCount}`);
    // A formatter that is not a function yields an empty text instead of an exception.
    return typeof format === 'function' ? format(first, last, itemCount) : '';
  },
  getPreviousButtonDisabled: (context: Pager) => !canTurn(context, -1),
  getNextButtonDisabled: (context: Pager) => !canTurn(context, 1),
  handlePreviousButtonClick: (context: Pager) => turn(context, -1),
  handleNextButtonClick: (context: Pager) => turn(context, 1),
  getDropdownChoices({ props }: Pager): readonly PageSize[] {
    const choices = props?.itemsPerPageChoices ?? [25, 50, 100];
    return props?.isAllChoiceDisabled ? choices : [...choices, ALL];
  },
  handleDropdownChange({ props, value }: Pager & { value?: number | string }) {
    const choice = value === ALL ? ALL : parseInt(`${value}`, 10);
    // `Number.isNaN` does not convert its argument, so 'All' passes and only a failed parse is
    // refused.
    if (Number.isNaN(choice))
      throw new Error(`PavDataPager items-per-page choice: ${choice}. Should be an integer or "All".`);
    props?.onItemsPerPageChange?.(choice);
  },
  handlePropsChange({ props, prevProps }: Pager & { prevProps?: Partial<Props> }) {
    // Both sides go through the same defaults, so a missing count equals 0 and a missing size
    // equals 'All'. A changed `activePage` alone does not lead back to page 1.
    const [now, before] = [pagingOf({ props }), pagingOf({ props: prevProps })];
    if (now.itemCount !== before.itemCount || now.itemsPerPage !== before.itemsPerPage) props?.onActivePageChange?.(1);
  },
};

function pagingOf({ props }: Pager) {
  const itemCount = props?.itemCount ?? 0;
  const itemsPerPage = props?.itemsPerPage ?? ALL;
  const pageSize = itemsPerPage === ALL ? itemCount : itemsPerPage;
  // No items still make one page; with 'All' the division would otherwise be 0 by 0.
  const pageCount = itemCount ? Math.ceil(itemCount / pageSize) : 1;
  // An `activePage` left too high by a shrunken list falls back to the last page. With 120 items
  // by 25, page 9 becomes 5, which shows items 101 to 120.
  const page = clamp(props?.activePage ?? 1, 1, pageCount);
  const first = itemCount ? (page - 1) * pageSize + 1 : 0;
  return { itemCount, itemsPerPage, pageCount, page, first, last: Math.min(page * pageSize, itemCount) };
}

/**
 * Starts from the clamped page, as `turn` does, so the buttons agree with what is shown.
 */
function canTurn(context: Pager, step: number) {
  const { page, pageCount } = pagingOf(context);
  return page + step >= 1 && page + step <= pageCount;
}

function turn(context: Pager, step: number) {
  if (canTurn(context, step)) context.props?.onActivePageChange?.(pagingOf(context).page + step);
}
