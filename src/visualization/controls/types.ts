import type { ReactNode } from 'react';
import type { GestureResponderEvent, ViewProps } from 'react-native';
import type { InformationGroup, SettingValue, VisualizationSettings } from './settingsRecord';
import type { ToolProps } from './tools';
import type { VisualizationCustomCommand } from './VisualizationCustomCommand';

/** What the details card shows. One without fields that can be listed counts as no selection. */
export interface SelectedObject {
  title?: string;
  /** The value texts by section and name. */
  properties?: Record<string, Record<string, string>>;
  documents?: readonly unknown[];
}

export interface Layer {
  name: string;
  isSelected: boolean;
}

export type DiagnosticsStatus = 'success' | 'warning' | 'error';

export interface UserProps {
  isSignedIn?: boolean;
  userName?: string;
  userEmail?: string;
  signInText?: string;
  signOutText?: string;
  onSignIn?: () => void;
  onSignOut?: () => void;
}

export interface ConnectionProps {
  isConnected?: boolean;
  connectionName?: string;
  connectText?: string;
  disconnectText?: string;
  isConnectDisabled?: boolean;
  onConnect?: () => void;
  onDisconnect?: () => void;
}

/** What the main menu holds besides the tools. */
export interface MainMenuContent extends UserProps, ConnectionProps {
  hideUserInfo?: boolean;
  hideConnectInfo?: boolean;
  customCommands?: readonly VisualizationCustomCommand[];
  hideModelsMenu?: boolean;
  fileDividerText?: string;
  modelsText?: string;
  isModelDisabled?: boolean;
  settingsText?: string;
  isSettingsDisabled?: boolean;
  helpText?: string;
  onHelp?: () => void;
}

/** What the settings window holds. Its callbacks are methods, so that an owner may name its own narrower records. */
export interface SettingsContent {
  settings?: VisualizationSettings;
  /** Gets a new record to keep and hand back, and what changed in it. */
  onSettingsChange?(this: void, settings: VisualizationSettings, path: string, value: SettingValue): void;
  visualTitleText?: string;
  projectionModeTitleText?: string;
  orthographicText?: string;
  perspectiveText?: string;
  /** No page shows it. */
  backgroundSettingsTitleText?: string;

  informationTitleText?: string;
  informationItems?: readonly InformationGroup[];
  informationItemKeyAccessor?: string;
  informationItemValueAccessor?: string;
  onCopyInformationToClipboard?(this: void, groups: readonly InformationGroup[], event: GestureResponderEvent): void;

  diagnosticsTitleText?: string;
  diagnosticsModeTitleText?: string;
  logTitleText?: string;
  logListItems?: readonly object[];
  logListIdAccessor?: string;
  logListMessageAccessor?: string;
  logListStatusAccessor?: string;
  logListTimestampAccessor?: string;
  onClearLog?(this: void, entries: object[], event: GestureResponderEvent): void;
  onCopyLogToClipboard?(this: void, entries: object[], event: GestureResponderEvent): void;
}

/** The owner holds every flag, list and record; the controls show them and ask for changes. */
export interface VisualizationControlsProps extends ViewProps, ToolProps, MainMenuContent, SettingsContent {
  /** Drawn beneath the controls. The owner places them, absolutely. */
  children?: ReactNode;

  /** One of `MainMenuStyles`. */
  mainMenuStyle?: number;
  mainMenuTitleText?: ReactNode;
  hideMenu?: boolean;
  isMainMenuOpen?: boolean;
  onIsMainMenuOpenChange?: (isOpen: boolean) => void;

  models?: readonly string[];
  selectedModel?: string;
  onSelectedModelChange?: (name: string) => void;
  isModelsMenuOpen?: boolean;
  onIsModelsMenuOpenChange?: (isOpen: boolean) => void;

  isSettingsMenuOpen?: boolean;
  onIsSettingsMenuOpenChange?: (isOpen: boolean) => void;

  sheetsList?: readonly string[];
  selectedSheet?: string;
  onSelectedSheetChange?: (name: string) => void;
  sheetsTitleText?: string;
  sheetsSearchPlaceholder?: string;
  isSheetsMenuOpen?: boolean;
  onIsSheetsMenuOpenChange?: (isOpen: boolean) => void;

  layersList?: readonly Layer[];
  onLayerToggle?(this: void, layer: Layer): void;
  onAllLayersToggle?: (areAllSelected: boolean) => void;
  allLayersText?: string;
  /** The layers menu asks to close through `onLayers`. */
  isLayersMenuOpen?: boolean;

  selectedObject?: SelectedObject | null;
  /** Asks to clear the selection. */
  onSelectedObjectChange?: () => void;
  parentHeight?: number;
  parentWidth?: number;

  diagnosticsStatus?: DiagnosticsStatus;
  diagnosticsText?: string;
}
