import type { CoreContext } from '../context';
import { getScrollbarWidth, getTextWidth } from '../utilities';

interface Tab {
  /** Both its identity and its label. */
  name: string;
}

type Tabs = CoreContext<
  { activeTabName: string; isCentered: boolean; onActiveTabNameChange: (name: string) => void },
  { overflow: readonly object[] }
> & { tab?: Tab; tabs?: readonly Tab[] };

const LONGEST_NAME = 16;
const OVERFLOW_BUTTON_WIDTH = 56;

export const pavTabsCore = {
  getActiveTab,
  getClassMap: ({ props }: Tabs) => ({ 'pav-tabs--centered': !!props?.isCentered }),
  getTabClassMap: (context: Tabs) => ({ 'pav-tabs__tab--active': context.tab?.name === getActiveTab(context).name }),
  getIsOverflowVisible: ({ state }: Tabs) => !!state?.overflow?.length,
  getTabsWidth,
  getTabsWrapperStyle: ({ props, isScreenWide }: Tabs & { isScreenWide?: boolean }) => ({
    paddingRight: props?.isCentered && isScreenWide ? getScrollbarWidth() : 0,
  }),
  getTruncatedName,

  /** The tabs that fit into the width, the active one always among them, and a menu of the others. */
  getUpdatedTabGroups({ props, tabs = [], width = 0 }: Tabs & { width?: number }) {
    const active = getActiveTab({ props, tabs });
    const fitting = tabs.filter((_, index) => getTabsWidth({ tabs: tabs.slice(0, index + 1) }) < width);
    const visible = !tabs.length || fitting.includes(active) ? fitting : [...fitting.slice(0, -1), active];
    const overflow = tabs
      .filter((tab) => !visible.includes(tab))
      .map((tab) => ({ text: tab.name.toUpperCase(), action: () => handleTabClick({ props, tab }) }));
    return { visible, overflow };
  },

  handleTabClick,
};

export const getTabWidth = ({ name }: Tab) =>
  Math.round(getTextWidth('16px Roboto', getTruncatedName({ name: name.toUpperCase() }))) + 32;

function getActiveTab({ props, tabs = [] }: Tabs) {
  return tabs.find(({ name }) => name === props?.activeTabName) ?? tabs[0] ?? { name: '' };
}

function getTabsWidth({ tabs = [] }: Tabs) {
  return tabs.reduce((width, tab) => width + getTabWidth(tab), OVERFLOW_BUTTON_WIDTH);
}

function getTruncatedName({ name = '' }: { name?: string }) {
  return name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME - 1)}…` : name;
}

function handleTabClick({ props, tab }: Tabs) {
  const name = tab?.name ?? '';
  if (!name || name !== props?.activeTabName) props?.onActiveTabNameChange?.(name);
}

type TabPage = CoreContext<{ activeTabName: string; name: string }>;

const getIsActive = ({ props }: TabPage) => !!props?.name && props.name === props.activeTabName;

const displayOf = (isShown?: boolean) => ({ display: isShown ? 'flex' : 'none' });

export const pavTabCore = { getIsActive, getStyle: (context: TabPage) => displayOf(getIsActive(context)) };

type StepId = number | string;

interface WizardStep {
  stepId: StepId;
}

type Wizard = CoreContext<{
  isNextEnabled: boolean;
  step: StepId;
  onFinish: () => void;
  onStepChange: (stepId: StepId) => void;
}> & { steps?: readonly WizardStep[] };

/** 0 while no step matches. */
const getCurrentStepNumber = ({ props, steps = [] }: Wizard) =>
  steps.findIndex(({ stepId }) => stepId === props?.step) + 1;
const getCurrentStepIndex = (context: Wizard) => Math.max(getCurrentStepNumber(context) - 1, 0);
const getIsOnFirst = (context: Wizard) => getCurrentStepIndex(context) === 0;
const getStepsCount = ({ steps = [] }: Wizard) => steps.length;

export const pavWizardCore = {
  getCurrentStepIndex,
  getCurrentStepNumber,
  getStepsCount,
  getCurrentStepText: (context: Wizard) => `&nbsp;${getCurrentStepNumber(context)}&nbsp;`,
  getTotalStepText: (context: Wizard) => `&nbsp;${getStepsCount(context)}`,
  getIsOnFirst,
  getIsOnFinal: (context: Wizard) => getCurrentStepNumber(context) === getStepsCount(context),
  getIsStepActive: ({ props, step }: Wizard & { step?: WizardStep }) =>
    props?.step != null && props.step === step?.stepId,
  getNextButtonDisabled: ({ props }: Wizard) => (props?.isNextEnabled ? undefined : 'disabled'),
  getPreviousButtonStyle: (context: Wizard) => ({ visibility: getIsOnFirst(context) ? 'hidden' : 'visible' }),
  handleNextButtonClick: (context: Wizard) => moveOn(context, 1),
  handlePreviousButtonClick: (context: Wizard) => moveOn(context, -1),
  handleFinishButtonClick: ({ props }: Wizard) => props?.onFinish?.(),
};

function moveOn(context: Wizard, distance: number) {
  const step = context.steps?.[getCurrentStepIndex(context) + distance];
  if (step) context.props?.onStepChange?.(step.stepId);
}

export const pavWizardStepCore = {
  getStyle: ({ props }: CoreContext<{ isActive: boolean }>) => displayOf(props?.isActive),
};
