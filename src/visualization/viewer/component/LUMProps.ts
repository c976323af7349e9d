import type { ModelFaultReason, ViewEvents, ViewProps } from '@/device/view3d/types';
import type { ToolSwitch } from '@/visualization/viewer/commands/LUMCommand';
import type { LUMModelObject } from '@/visualization/viewer/models/LUMModelObject';
import type { LUMPropertyObject } from '@/visualization/viewer/models/LUMPropertyObject';
import type { AccessTokens } from '@/visualization/viewer/models/RenderingServers';

/** An entry that a host adds to the main menu. */
export interface HostCommand {
  commandId: string;
  commandText: string;
  commandIcon: string;
  callbackHandler?: () => unknown;
  modelDimensions: number;
  accessProtocol?: string;
  /** The viewer writes these two. */
  eventManager?: object;
  isUXActive?: boolean;
}

export const switchNames = [
  'home',
  'fit',
  'setHome',
  'resetHome',
  'undo',
  'redo',
  'snapshot',
  'refresh',
  'clip',
  'isolate',
  'measure',
  'fly',
  'sheets',
  'levels',
] as const;

export type SwitchName = (typeof switchNames)[number];

export interface LUMProps extends Partial<Record<SwitchName, ToolSwitch>> {
  /** The entries of the models menu. A list opens together; a single entry opens by itself. */
  models: readonly (LUMModelObject | LUMModelObject[])[];
  language?: string;
  locateRadius?: number;
  /** The visual settings that start switched on, by their names in `LUM_ENUM.Settings`. */
  defaultSettings?: readonly string[];
  customCommands?: readonly HostCommand[];
  /** What the details card shows. */
  properties?: LUMPropertyObject;
  hideMenu?: boolean;
  hideModelsMenu?: boolean;
  mainMenuStyle?: number;
  mainMenuTitle?: string;

  measureFontPath?: string;
  measureIconPath?: string;
  crossHairPath?: string;
  axisDataPath?: string;
  axisFontPath?: string;
  backgroundUrlPath?: string;

  /** These two outlast the viewer, and count as they are at the mount. */
  keptView?: ViewProps['kept'];
  accessTokens?: AccessTokens;

  selectionChanged?: ViewEvents['onSelectionChanged'];
  viewerLoaded?: () => void;
  modelOpened?: (model: LUMModelObject) => void;
  modelClosed?: (model: LUMModelObject) => void;
  modelStreaming?: () => void;
  modelLoaded?: () => void;
  /** Comes once for the latest opening, also when a model has loaded and holds nothing to see. */
  openFailed?: (reason: ModelFaultReason | 'empty') => void;
  /** Comes once for each refresh, however many models it has not brought. They stay as they were. */
  refreshFailed?: () => void;
  errors?: ViewEvents['onError'];
  telemetry?: ViewEvents['onTelemetry'];

  isSignedIn?: boolean;
  userName?: string;
  connectionName?: string;
  /** These six count as they are at the mount. */
  signIn?: () => void;
  signOut?: () => void;
  connect?: () => void;
  disconnect?: () => void;
  open?: () => void;
  close?: () => void;
}

/** Home, fit, clip and measure do not need the main menu: they have buttons of their own. */
export function shouldMenuBeHidden(props: LUMProps) {
  const { snapshot, refresh, setHome, resetHome, undo, redo, isolate, fly, levels } = props;
  const { signIn, signOut, connect, disconnect, open, close } = props;
  const hasTools = [snapshot, refresh, setHome, resetHome, undo, redo, isolate, fly, levels].some(Boolean);
  const hasEntries = [signIn, signOut, connect, disconnect, open, close].some(Boolean) || props.models.length > 1;
  return !(hasTools || hasEntries || props.defaultSettings?.length || props.hideMenu === false);
}

export const shouldModelsMenuBeHidden = ({ models, hideModelsMenu = false }: LUMProps) =>
  hideModelsMenu && models.length <= 1;
