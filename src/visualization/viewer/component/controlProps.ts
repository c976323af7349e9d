import type { VisualizationControlsProps } from '@/visualization/controls';
import type { ViewerState } from './ViewerStore';
import type { Commands } from './ViewerTools';

/** The flags, lists and records that the controls show. */
export const controlPropsOfState = (state: ViewerState): VisualizationControlsProps => ({
  parentHeight: state.height,
  parentWidth: state.width,
  selectedObject: state.properties,
  customCommands: state.customCommands,
  models: state.models,
  isMainMenuOpen: state.isMainMenuOpen,
  isModelsMenuOpen: state.isModelsMenuOpen,

  isSettingsMenuOpen: state.isSettingsMenuOpen,
  settings: state.settings,
  informationItems: state.settings.envInformationItems,
  informationItemKeyAccessor: 'key',
  informationItemValueAccessor: 'value',

  isSetHomeDisabled: state.isSetHomeDisabled,
  isResetHomeDisabled: state.isResetHomeDisabled,
  isUndoDisabled: state.isUndoDisabled,
  isRedoDisabled: state.isRedoDisabled,
  isClipSelected: state.isClipSelected,
  isMeasureSelected: state.isMeasureSelected,
  isFlySelected: state.isFlySelected,
  isIsolateSelected: state.isIsolateSelected,
  isIsolateDisabled: state.isIsolateDisabled,

  isSheetsMenuOpen: state.isSheetsMenuOpen,
  sheetsList: state.sheetsList,
  selectedSheet: state.selectedSheet,
  isLayersMenuOpen: state.levels.isLevelsMenuOpen,
  layersList: state.levels.levelsList,

  // Nothing tells the viewer of a connection.
  isConnected: false,
  isConnectionOpenDisabled: true,
  isConnectionCloseDisabled: true,
});

/** A tool without a handler has no entry and no button. */
export const controlPropsOfTools = (commands: Commands): VisualizationControlsProps => ({
  onHome: commands.home.activeCallback,
  onFit: commands.fit.activeCallback,
  onSetHome: commands.setHome.activeCallback,
  onResetHome: commands.resetHome.activeCallback,
  onUndo: commands.undo.activeCallback,
  onRedo: commands.redo.activeCallback,
  onSnapshot: commands.snapshot.activeCallback,
  onRefresh: commands.refresh.activeCallback,
  onClip: commands.clip.activeCallback,
  onIsolate: commands.isolate.activeCallback,
  onMeasure: commands.measure.activeCallback,
  onFly: commands.fly.activeCallback,
  onLayers: commands.levels.activeCallback,
  onLayerToggle: commands.levels.onLevelToggleHandler,
  onAllLayersToggle: commands.levels.onAllLevelsToggleHandler,
  onIsSheetsMenuOpenChange: commands.sheets.handleIsSheetsMenuOpenChange,
  onSelectedSheetChange: commands.sheets.handleSelectedSheetChange,
});
