export {
  BaseComponentBuilder,
  componentBuilderFactory,
  componentBuilderProvider,
  componentBuilderTypes,
  DialogComponentBuilder,
} from '@/builders/contract';
export { BuildGlobals } from './manifest/BuildGlobals';
export { constants, LogLabels } from './constants';
export { defaultLanguageOptions, languages, localizedStrings } from './lang/localizedStrings';
export { LocalizedLanguage } from './lang/LocalizedLanguage';
export { clientVersion } from './manifest/clientVersion';
export { packageManifest } from './manifest/packageManifest';
export { MenuSpec } from './uiHelper/MenuSpec';
export { askToOpen } from './services/askToOpen';
export { serviceFactory } from './services/serviceFactory';
export { objectHelpers } from './objectHelpers';
export { onTransitionRegistry } from './dialogPages/onTransitionRegistry';
export { SdkBusyStatus } from './utilities/SdkBusyStatus';
export { uiHelper } from './uiHelper';
export { utilities } from './utilities';
export { defaultPromiseHandler } from './utilities/defaultPromiseHandler';
export { loginController } from '@/quarl/controllers/loginController';
export { pageController } from '@/quarl/controllers/pageController';
export { searchController } from '@/quarl/controllers/searchController';
export { ACTIVE_LAUNCHER_ID, workbenchController } from '@/quarl/controllers/workbenchController';
export { dialogComponentFactory, type DialogProvider } from './dialogPages/dialogComponentFactory';
export type {
  DialogPageProps,
  OnError,
  OnTransition,
  PageCallbacks,
  TransitionModifiers,
} from './dialogPages/DialogPageProps';
export { CacheStore } from './stores/CacheStore';
export { CalendarStore } from './stores/dialogs/CalendarStore';
export { DetailsDialogStore } from './stores/dialogs/DetailsDialogStore';
export { DialogStore } from './stores/dialogs/DialogStore';
export { FormDialogStore } from './stores/dialogs/FormDialogStore';
export { GraphDialogStore } from './stores/dialogs/GraphDialogStore';
export { ListDialogStore } from './stores/dialogs/ListDialogStore';
export { SearchDialogStore } from './stores/dialogs/SearchDialogStore';
export { QuarlEditorStore } from './stores/QuarlEditorStore';
export { QuarlStore } from './stores/QuarlStore';
export { quarlProvider } from '@/quarl/page/quarlProvider';
export { FollowUp, FollowUpState } from './stores/FollowUp';
export { rootStore } from './stores/rootStore';
export type { ChangePasswordField } from './stores/session/ActiveUserStore';
export type { SessionStore } from './stores/SessionStore';
export type { Settings } from './stores/Settings';
export type { SettingsStore } from './stores/SettingsStore';
export type { LoginError, UiError } from './stores/UiError';
export type { UiStore } from './stores/UiStore';
export { VizStore } from './stores/VizStore';
export type { WorkbenchStore } from './stores/WorkbenchStore';
export type { Logo } from './theme/BaseTheme';
export { images } from './theme/images';
export { themes } from './theme/themes';
export { QuarlDocument } from '@/quarl/document/QuarlDocument';
export { classicTranspiler, transpiler } from '@/quarl/sources';
export { engine } from '@/quarl/engine/engine';
export { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
export { engineConstants } from '@/quarl/engine/engineConstants';
export { engineUtils } from '@/quarl/engine/engineUtils';
export { Globals } from '@/quarl/engine/Globals';
export { ScopeManager } from '@/quarl/expressions/ScopeManager';
export { engineAbstractComponentProvider } from '@/quarl/nodes/engineAbstractComponentProvider';
export { layoutComponentFactory } from '@/quarl/engine/layoutComponentFactory';
