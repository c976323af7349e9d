export type SettingValue = boolean | number | string;

export interface Setting {
  type?: 'boolean' | 'dropdown' | 'expander' | 'number' | 'text';
  labelText?: string;
  /** For an expander, whether it is open. */
  value?: SettingValue;
  isDisabled?: boolean;
  /** The settings inside an expander, or the choices of a drop-down inside one. */
  children?: readonly Setting[];
}

/** Settings by their keys, in the order of their rows. */
export type Settings = Record<string, Setting>;

export interface CustomSettingsTab {
  title?: string;
  settings?: Settings;
  isDisabled?: boolean;
}

export interface InformationGroup {
  title?: string;
  items?: readonly object[];
}

export interface DiagnosticsSettings {
  isDiagnosticsModeOn?: boolean;
  areNetworkDiagnosticsOn?: boolean;
  networkMaximumPingTime?: string;
  networkMinimumDownloadSpeed?: string;
  networkMinimumUploadSpeed?: string;
  areNetworkDiagnosticsOnLabelText?: string;
  networkMaximumPingTimeLabelText?: string;
  networkMinimumDownloadSpeedLabelText?: string;
  networkMinimumUploadSpeedLabelText?: string;
}

/** All that the settings window shows, down to the page that it is on. Its owner keeps it; nobody changes it in place. */
export interface VisualizationSettings {
  visual?: Settings;
  projection?: { isOrthographic?: Setting };
  custom?: Record<string, CustomSettingsTab>;
  envInformationItems?: readonly InformationGroup[];
  diagnostics?: DiagnosticsSettings;
  /** The title of the page that shows; empty for the list of pages. */
  currentViewName?: string;
  projectionViewName?: string;
  diagnosticsViewName?: string;
}

/** The keys that lead to a place. A number is an index into a list; a text may hold any character. */
export type Path = readonly (string | number)[];

/**
 * A record with the value at the path. What lies along the path is copied and the rest is shared, so the owner finds
 * what changed by identity. A copy is of its original's class.
 */
export function withValueAt<Holder extends object>(holder: Holder | undefined, path: Path, value: unknown): Holder {
  const [key, ...below] = path;
  if (key === undefined) return value as Holder;
  const copy = copyOf(holder ?? (typeof key === 'number' ? [] : {}));
  copy[key] = withValueAt(copy[key], below, value);
  return copy;
}

const copyOf = (original: object) =>
  Object.assign(Array.isArray(original) ? [] : Object.create(Object.getPrototypeOf(original)), original);

/** The path as it is reported: "visual.shadows.children[2].value". */
export const pathText = (path: Path) =>
  path.map((key, place) => (typeof key === 'number' ? `[${key}]` : place === 0 ? key : `.${key}`)).join('');

/** Tells of an edit. The path starts at the part of the record that the teller was given. */
export type Report = (path: Path, value: SettingValue) => void;
