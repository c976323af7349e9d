import { keyCodes, type CoreContext, type WithEvent } from '../context';
import { choosing, getIsChosen, getTabIndex, type Choosing } from '../logic/toggles';

type Checkbox = CoreContext<{ isDisabled: boolean; onIsActiveChange: (isActive: boolean) => void }>;

export const pavCheckboxCore = {
  getClassMap: ({ props }: Checkbox) => ({ 'pav-checkbox--disabled': !!props?.isDisabled }),
  getTabIndex,
  handleToggleCoreIsActiveChange({ props, value }: Checkbox & { value?: boolean }) {
    if (!props?.isDisabled) props?.onIsActiveChange?.(!!value);
  },
};

type Switch = CoreContext<{ isDisabled: boolean; isOn: boolean; onIsOnChange: (isOn: boolean) => void }>;

export const pavSwitchCore = {
  getClassMap: ({ props }: Switch) => ({ 'pav-switch--disabled': !!props?.isDisabled }),
  getTabIndex,
  handleToggleCoreIsActiveChange({ props }: Switch) {
    if (!props?.isDisabled) props?.onIsOnChange?.(!props.isOn);
  },
};

type RadioButton = CoreContext<{
  isActive: boolean;
  isDisabled: boolean;
  value: unknown;
  onSelect(value: unknown): void;
}>;

export const pavRadioButtonCore = {
  getClassMap: ({ props }: RadioButton) => ({ 'pav-radio-button--disabled': !!props?.isDisabled }),
  getIsActive: getIsChosen,
  handleToggleCoreIsActiveChange({ props }: RadioButton) {
    if (!props?.isActive && !props?.isDisabled) props?.onSelect?.(props.value);
  },
};

const handleValueChange = ({ props, value }: Choosing & { value?: unknown }) => props?.onValueChange?.(value);

export const pavRadioGroupCore = {
  ...choosing,
  handleKeyUp(context: Choosing & WithEvent) {
    if (context.e?.keyCode === keyCodes.down) choosing.selectNextChoice(context);
    if (context.e?.keyCode === keyCodes.up) choosing.selectPreviousChoice(context);
  },
  handleRadioButtonSelect: handleValueChange,
  handleValueChange,
};
