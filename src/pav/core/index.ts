export { animateElement, easings } from './animation';
export { icons, pavAboutLogo, pavLoginLogo } from './icons/icons';
export { pavIconCore, pavToggleIconButtonCore } from './logic/buttons';
export { pavDropdownChoiceCore, pavDropdownListCore } from './logic/dropdown';
export { pavFilterServiceCore } from './logic/filterService';
export { pavInputCore } from './logic/input';
export { pavListCore } from './logic/list';
export { pavListItemActionCore, pavListItemCore } from './logic/listItem';
export { pavMenuItemCore, pavUserMenuCore, pavUserMenuItemCore } from './logic/menus';
export { pavModalCore } from './logic/modal';
export { pavSidebarCore, pavTopbarCore } from './logic/navigation';
export { pavPropertySectionCore } from './logic/properties';
export { pavToggleCoreCore } from './logic/toggles';
export { pavTransitionCore } from './logic/transitions';
export { pavAutocompleteCore, pavAutocompleteItemCore } from './onlyExported/autocomplete';
export { pavIconButtonCore, pavOverflowButtonCore } from './onlyExported/buttons';
export { pavCardContentBasicCore, pavCardCore, pavCardListCore } from './onlyExported/cards';
export { pavDataPagerCore } from './onlyExported/dataPager';
export { pavFilterCore, pavFilterModalCore, pavFilterPanelCore, pavPropertyFilterCore } from './onlyExported/filters';
export { pavFluidTransitionCore } from './onlyExported/fluidTransition';
export {
  pavGridCellBodyContentCore,
  pavGridCellCheckboxContentCore,
  pavGridCellCore,
  pavGridCellHeaderCheckboxContentCore,
  pavGridCellHeaderContentCore,
  pavGridCellValidationTickContentCore,
  pavGridCore,
  pavResizeBarCore,
} from './onlyExported/grid';
export {
  pavProgressBarCore,
  pavScrollViewerCore,
  pavSpinnerCore,
  pavStackPanelCore,
  pavToolbarCore,
} from './onlyExported/layout';
export { pavMenuCore, pavMenuPageCore } from './onlyExported/menus';
export {
  pavNestedListChildItemCore,
  pavNestedListCore,
  pavNestedListItemCore,
  pavTreeItemCore,
  pavTreeListCore,
} from './onlyExported/nestedLists';
export {
  pavCoverPanelCore,
  pavDetailsPanelCore,
  pavIconPanelCore,
  pavOverlayCore,
  pavPopupCore,
  pavPopupInputCore,
  pavPushPanelCore,
} from './onlyExported/panels';
export { pavPropertyCore } from './onlyExported/properties';
export { pavSliderCore } from './onlyExported/slider';
export { pavTabCore, pavTabsCore, pavWizardCore, pavWizardStepCore } from './onlyExported/tabs';
export { pavCheckboxCore, pavRadioButtonCore, pavRadioGroupCore, pavSwitchCore } from './onlyExported/toggles';
export { pavScreenSize } from './screen';
export * from './tokens/fonts';
export { palette } from './tokens/scales';
export { themes } from './tokens/themes';
export { getScrollbarWidth, getTextWidth, PavElement, replaceAtIndex, safeGet, toggleInArray } from './utilities';
