import type { CoreContext, CoreEvent, WithEvent } from '../context';

type Toggle = CoreContext<{
  isActive: boolean;
  isInverted: boolean;
  onIsActiveChange: (isActive: boolean, e?: CoreEvent) => void;
}>;

export const pavToggleCoreCore = {
  handleClick: ({ props, e }: Toggle & WithEvent) => props?.onIsActiveChange?.(!props.isActive, e),

  // For documents and products that build on this; nothing here calls it.
  getClassMap: ({ props }: Toggle) => ({
    'pav-toggle-core--active': !!props?.isActive,
    'pav-toggle-core--inverted': !!props?.isInverted,
  }),
};

export const getTabIndex = ({ props }: CoreContext<{ isDisabled: boolean }>) => (props?.isDisabled ? -1 : 0);

/** The empty text, zero and false count as no value here. */
export const getIsChosen = ({ props }: CoreContext<{ value: unknown; selectedValue: unknown }>) =>
  !!props?.value && props.value === props.selectedValue;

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
