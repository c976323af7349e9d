export { PavButton } from './actions/PavButton';
export { PavIconButton } from './actions/PavIconButton';
export { PavToggleIconButton } from './actions/PavToggleIconButton';
export { PavInput } from './choices/PavInput';
export { PavPickerChoice } from './choices/PavPickerChoice';
export { PavPickerList } from './choices/PavPickerList';
export { PavRadioButton } from './choices/PavRadioButton';
export { PavRadioGroup } from './choices/PavRadioGroup';
export { PavSwitch } from './choices/PavSwitch';
export { PavToggleCore } from './choices/PavToggleCore';
export { PavCameraViewFinder } from './containers/PavCameraViewFinder';
export { PavCoverPanel } from './containers/PavCoverPanel';
export { PavExpander } from './containers/PavExpander';
export { PavExpanderHeader } from './containers/PavExpanderHeader';
export { PavFloatingToolbar } from './containers/PavFloatingToolbar';
export { PavIconPanel } from './containers/PavIconPanel';
export { PavModal } from './containers/PavModal';
export { PavOverlay } from './containers/PavOverlay';
export { PavToolbar } from './containers/PavToolbar';
export { PavList } from './lists/PavList';
export { PavListItem } from './lists/PavListItem';
export { PavListItemAction } from './lists/PavListItemAction';
export { PavMenuItem } from './lists/PavMenuItem';
export { PavUserMenu } from './lists/PavUserMenu';
export { PavUserMenuItem } from './lists/PavUserMenuItem';
export { PavContentSwitcher } from './navigation/PavContentSwitcher';
export { PavMaster } from './navigation/PavMaster';
export { PavMasterDetail } from './navigation/PavMasterDetail';
export { PavSidebar } from './navigation/PavSidebar';
export { PavTopbar } from './navigation/PavTopbar';
export { PavTransition } from './navigation/PavTransition';
export { PavIcon } from './PavIcon';
export { PavProgressBar } from './PavProgressBar';
export { PavProperty } from './properties/PavProperty';
export { PavPropertyGrid } from './properties/PavPropertyGrid';
export { PavPropertySection } from './properties/PavPropertySection';
export { PavSimpleProperty } from './properties/PavSimpleProperty';
export {
  PavTextBodyOne,
  PavTextBodyTwo,
  PavTextDisplayOne,
  PavTextDisplayThree,
  PavTextDisplayTwo,
  PavTextHeadline,
  PavTextSubheader,
  PavTextTitle,
} from './Typography';

export type { ExpanderHeaderProps } from './containers/PavExpanderHeader';
export type { PavListItemProps } from './lists/PavListItem';
export type { MasterDetailProps } from './navigation/PavMasterDetail';
export type { PageRequest } from './navigation/PavTransition';
export type { PropertyTheme } from './properties/PavProperty';
