/*
 * Passes clicks on an icon button to its owner unless it is disabled, and opens and closes the
 * popup of an overflow button by returning its new state.
 */
import { stopEvent, type CoreContext, type CoreEvent, type NamedAction, type WithEvent } from '../context';

type IconButton = CoreContext<{ isDisabled: boolean; onClick: (e?: CoreEvent) => void }>;

export const pavIconButtonCore = {
  getClassMap: ({ props }: IconButton) => ({ 'pav-icon-button--disabled': !!props?.isDisabled }),
  handleClick({ props, e }: IconButton & WithEvent) {
    if (!props?.isDisabled) props?.onClick?.(e);
  },
};

type OverflowButton = CoreContext<{ actionArguments: unknown[] }, { isOpen: boolean }> & WithEvent;

export const pavOverflowButtonCore = {
  getClassMap: ({ state }: OverflowButton) => ({ 'pav-overflow-button--open': !!state?.isOpen }),
  handleIconClick: openOverflow,
  handleTextClick: openOverflow,
  handlePopupIsOpenChange: (_context?: object) => ({ isOpen: false }),
  handleListItemClick({ props, item, e }: OverflowButton & { item?: NamedAction }) {
    // The event comes after the owner's arguments: with 'a' and 'b' given, the action gets 'a',
    // 'b' and the event.
    item?.action?.(...(props?.actionArguments ?? []), e);
  },
};

function openOverflow({ e }: WithEvent) {
  stopEvent(e);
  return { isOpen: true };
}
