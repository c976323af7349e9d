export type { CustomSettingsTab, InformationGroup, Setting, Settings, VisualizationSettings } from './settingsRecord';
export type { Layer, SelectedObject, VisualizationControlsProps } from './types';
export { VisualizationCustomCommand } from './VisualizationCustomCommand';
