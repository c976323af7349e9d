import { chevronOf, keyCodes, ROW_HEIGHT, type CoreContext, type WithEvent } from '../context';
import { choosing, getIsChosen, getSelectedIndex, getTabIndex, type Choosing } from './toggles';

type DropdownChoice = CoreContext<{ value: unknown; selectedValue: unknown; onSelect(value: unknown): void }>;

export const pavDropdownChoiceCore = {
  getIsSelected: getIsChosen,
  handleClick: ({ props }: DropdownChoice) => props?.onSelect?.(props.value ?? ''),

  // For documents and products that build on this; nothing here calls it.
  getClassMap: (context: DropdownChoice) => ({ 'pav-dropdown-choice--active': getIsChosen(context) }),
};

type DropdownList = CoreContext<
  { isDisabled: boolean; isMinWidthEnabled: boolean; onIsOpenChange: (isOpen: boolean) => void },
  { isOpen: boolean }
>;

const getChevronIconName = ({ state }: DropdownList) => chevronOf(state?.isOpen);

export const pavDropdownListCore = {
  ...choosing,
  styles: { popupOpacityClosed: 0, popupOpacityOpen: 1, popupMarginTopClosed: -56, popupMarginTopOpen: -40 },
  getChevronIconName,
  getInputCaretIconName: getChevronIconName,
  getSelectedChoiceText: (context: Choosing) => choosing.getSelectedChoice(context)?.text ?? '',
  getTabIndex,
  open,
  close,
  handleChoiceSelect({ props, value }: Choosing & { value?: unknown }) {
    props?.onValueChange?.(value);
    return { isOpen: false };
  },

  // For documents and products that build on this; nothing here calls these.
  getClassMap: ({ props, state }: DropdownList) => ({
    'pav-dropdown-list--disabled': !!props?.isDisabled,
    'pav-dropdown-list--min-width-enabled': !!props?.isMinWidthEnabled,
    'pav-dropdown-list--open': !!state?.isOpen,
  }),
  getScrollTop: (context: Choosing) => scrollTopFor(getSelectedIndex(context)),
  handleInputClick: open,
  handleKeyUp(context: DropdownList & Choosing & WithEvent) {
    const { state, e } = context;
    if (e?.keyCode === keyCodes.enter) return state?.isOpen ? close(context) : open(context);
    if (e?.keyCode === keyCodes.escape && state?.isOpen) return close(context);
    if (e?.keyCode === keyCodes.up) choosing.selectPreviousChoice(context);
    if (e?.keyCode === keyCodes.down) choosing.selectNextChoice(context);
  },
};

function open(context: DropdownList) {
  return context.props?.isDisabled ? undefined : askForIsOpen(context, true);
}

function close(context: DropdownList) {
  return askForIsOpen(context, false);
}

/** An owner who listens holds the open state; otherwise the list does. */
function askForIsOpen({ props }: DropdownList, isOpen: boolean) {
  if (!props?.onIsOpenChange) return { isOpen };
  props.onIsOpenChange(isOpen);
}

/** Puts a row one row below the top of its list. -1 stands for no row. */
export const scrollTopFor = (index: number) => (index < 0 ? 0 : ROW_HEIGHT * (index - 1));
