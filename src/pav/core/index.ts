export { animateElement, easings } from './animation';
export { icons, pavAboutLogo, pavLoginLogo } from './icons/icons';
export { pavAutocompleteCore, pavAutocompleteItemCore } from './logic/autocomplete';
export { pavIconButtonCore, pavIconCore, pavOverflowButtonCore, pavToggleIconButtonCore } from './logic/buttons';
export { pavCardContentBasicCore, pavCardCore, pavCardListCore } from './logic/cards';
export { pavDataPagerCore } from './logic/dataPager';
export { pavDropdownChoiceCore, pavDropdownListCore } from './logic/dropdown';
export { pavFilterServiceCore } from './logic/filterService';
export { pavFilterCore, pavFilterModalCore, pavFilterPanelCore, pavPropertyFilterCore } from './logic/filters';
export {
  pavGridCellBodyContentCore,
  pavGridCellCheckboxContentCore,
  pavGridCellCore,
  pavGridCellHeaderCheckboxContentCore,
  pavGridCellHeaderContentCore,
  pavGridCellValidationTickContentCore,
  pavGridCore,
  pavResizeBarCore,
} from './logic/grid';
export { pavInputCore } from './logic/input';
export {
  pavProgressBarCore,
  pavScrollViewerCore,
  pavSpinnerCore,
  pavStackPanelCore,
  pavToolbarCore,
} from './logic/layout';
export { pavListCore } from './logic/list';
export { pavListItemActionCore, pavListItemCore } from './logic/listItem';
export { pavMenuCore, pavMenuItemCore, pavMenuPageCore, pavUserMenuCore, pavUserMenuItemCore } from './logic/menus';
export { pavModalCore } from './logic/modal';
export { pavSidebarCore, pavTopbarCore } from './logic/navigation';
export {
  pavNestedListChildItemCore,
  pavNestedListCore,
  pavNestedListItemCore,
  pavTreeItemCore,
  pavTreeListCore,
} from './logic/nestedLists';
export {
  pavCoverPanelCore,
  pavDetailsPanelCore,
  pavIconPanelCore,
  pavOverlayCore,
  pavPopupCore,
  pavPopupInputCore,
  pavPushPanelCore,
} from './logic/panels';
export { pavPropertyCore, pavPropertySectionCore } from './logic/properties';
export { pavSliderCore } from './logic/slider';
export { pavTabCore, pavTabsCore, pavWizardCore, pavWizardStepCore } from './logic/tabs';
export {
  pavCheckboxCore,
  pavRadioButtonCore,
  pavRadioGroupCore,
  pavSwitchCore,
  pavToggleCoreCore,
} from './logic/toggles';
export { pavFluidTransitionCore, pavTransitionCore } from './logic/transitions';
export { pavScreenSize } from './screen';
export * from './tokens/fonts';
export { palette } from './tokens/scales';
export { themes } from './tokens/themes';
export { getScrollbarWidth, getTextWidth, PavElement, replaceAtIndex, safeGet, toggleInArray } from './utilities';
