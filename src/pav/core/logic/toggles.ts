import { keyCodes, type CoreContext, type CoreEvent, type WithEvent } from '../context';

type Toggle = CoreContext<{
  isActive: boolean;
  isInverted: boolean;
  onIsActiveChange: (isActive: boolean, e?: CoreEvent) => void;
}>;

export const pavToggleCoreCore = {
  getClassMap: ({ props }: Toggle) => ({
    'pav-toggle-core--active': !!props?.isActive,
    'pav-toggle-core--inverted': !!props?.isInverted,
  }),
  handleClick: ({ props, e }: Toggle & WithEvent) => props?.onIsActiveChange?.(!props.isActive, e),
};

export const getTabIndex = ({ props }: CoreContext<{ isDisabled: boolean }>) => (props?.isDisabled ? -1 : 0);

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

/** The empty text, zero and false count as no value here. */
export const getIsChosen = ({ props }: CoreContext<{ value: unknown; selectedValue: unknown }>) =>
  !!props?.value && props.value === props.selectedValue;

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

export interface Choice {
  text?: string;
  value?: unknown;
}

export type Choosing = CoreContext<{ value: unknown; onValueChange(value: unknown): void }> & {
  choices?: readonly Choice[];
};

/** Finding the chosen one of several, and stepping from it. A radio group and a drop-down list share it. */
export const choosing = {
  getSelectedChoice: (context: Choosing) => context.choices?.[getSelectedIndex(context)],
  selectNextChoice: (context: Choosing) => selectNeighbour(context, 1),
  selectPreviousChoice: (context: Choosing) => selectNeighbour(context, -1),
};

export const getSelectedIndex = ({ props, choices = [] }: Choosing) =>
  props?.value == null ? -1 : choices.findIndex(({ value }) => value === props.value);

function selectNeighbour(context: Choosing, step: number) {
  const choice = context.choices?.[getSelectedIndex(context) + step];
  if (choice) context.props?.onValueChange?.(choice.value);
}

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
