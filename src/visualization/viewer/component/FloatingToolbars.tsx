/*
 * Draws the floating bars for clipping, measuring and the document from the viewer state, and
 * hands presses to the tool commands. Nothing is stored here: a command changes the state, and the
 * observer draws again when something observable that it has read changes. ToolBar pairs an open
 * bar with a folded round button, and the flags show at most one of the two, because a button is
 * folded only while no bar at all is open.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { ZEMLocalize } from '@/device/view3d/values';
import { PavIconButton, PavToggleIconButton } from '@/pav/components';
import { VisualizationFabToolbar, VisualizationFabToolbarFab } from '@/visualization/controls';
import type { ViewerState } from './ViewerStore';
import type { ViewerTools } from './ViewerTools';

/** Below this width the details card covers the bottom edge. */
const NARROW_WIDTH = 768;

interface Props {
  state: ViewerState;
  tools: ViewerTools;
  localizer: ZEMLocalize;
  /**
   * Without sheets the document bar appears only if the levels command has an active callback.
   */
  hasSheets: boolean;
}

/** The bars of the tools that are running, at the bottom of the view. While none is open, each is one round button. */
export const FloatingToolbars = observer(function FloatingToolbars({ state, tools, localizer, hasSheets }: Props) {
  const { clip, measure, levels, sheets } = tools.commands;
  const { fabToolBar } = state;
  // The hook draws the bars again when the window changes, for instance on rotation. A width of
  // 767 is narrow, 768 is not.
  const isNarrow = useWindowDimensions().width < NARROW_WIDTH;
  // Against its name, true while no bar is open.
  const isFabToolbarListOpen = !Object.values(fabToolBar).some(Boolean);
  const text = (key: string, fallback: string) => localizer.getLocaleString(key, fallback);

  // With properties shown, a window 700 wide lifts the row to 62, and one 800 wide leaves it at
  // 30. If clipping and measuring both run and the clip bar is open, the measure button is gone
  // too, until that bar closes.
  return (
    <View style={[styles.row, { bottom: state.properties && isNarrow ? 62 : 30 }]}>
      <ToolBar
        icon="clip"
        label={text('CLIP_TOOLS', 'Clip tools')}
        isOpen={fabToolBar.isClippingFabToolbarOpen}
        isFolded={state.isInClippingMode && isFabToolbarListOpen}
        onToggle={clip.toggleClipActive}
      >
        <Button icon="invert" label={text('INVERT', 'Invert')} onPress={clip.handleClipInvert} />
        <Button icon="delete-plane" label={text('DELETE_PLANE', 'Delete Plane')} onPress={clip.handleClipDeletePlane} />
        <Button icon="rotate" label={text('RESET', 'Reset')} onPress={clip.handleClipReset} />
      </ToolBar>
      <ToolBar
        icon="measure"
        label={text('MEASURE_TOOLS', 'Measure tools')}
        isOpen={fabToolBar.isMeasuringFabToolbarOpen}
        isFolded={state.isInMeasureMode && isFabToolbarListOpen}
        onToggle={measure.toggleMeasureActive}
      >
        <Toggle
          icon="place-point"
          label={text('PLACE_POINT', 'Place Point')}
          isActive={state.isMeasurentPlacementActive}
          onPress={measure.handleMeasurePlacePoint}
        />
        <Button icon="trash" label={text('TRASH', 'Trash')} onPress={measure.handleDeleteMeasurement} />
        <Toggle
          icon="hide"
          label={text('HIDE', 'Hide')}
          isActive={state.isMeasurementHiddenActive}
          onPress={measure.handleMeasurmentVisibility}
        />
      </ToolBar>
      {(levels.activeCallback || hasSheets) && (
        <ToolBar
          icon="document"
          label={text('DOCUMENT', 'Document')}
          isOpen={fabToolBar.isSheetsFabToolbarOpen}
          isFolded={state.isDocumentFabToolbarExpanded && isFabToolbarListOpen}
          onToggle={tools.handleToggleDocumentFabToolbar}
        >
          {levels.activeCallback && (
            <Toggle
              icon="arrange-layers"
              label={text('LAYERS', 'Layers')}
              isActive={state.levels.isLevelsMenuOpen}
              onPress={levels.handleLevelsMenu}
            />
          )}
          {hasSheets && (
            <Toggle
              icon="template"
              label={text('SHEETS', 'Sheets')}
              isActive={state.isSheetsMenuOpen}
              onPress={sheets.handleIsSheetsMenuOpenChange}
            />
          )}
        </ToolBar>
      )}
    </View>
  );
});

interface ToolBarProps {
  icon: string;
  label: string;
  /**
   * Missing counts as closed: the measuring command, for one, writes fabToolBar with its own flag
   * alone.
   */
  isOpen?: boolean;
  /**
   * True while the tool runs and no bar is open, its own or another's.
   */
  isFolded: boolean;
  /**
   * Serves both the open bar and the folded button, so one handler has to work in both directions.
   */
  onToggle: () => void;
  children: ReactNode;
}

/**
 * Both parts are always rendered, and their isOpen decides what shows. The folded button therefore
 * gets isFolded as its isOpen.
 */
const ToolBar = ({ icon, label, isOpen = false, isFolded, onToggle, children }: ToolBarProps) => (
  <>
    <VisualizationFabToolbar iconName={icon} aria-label={label} isOpen={isOpen} onFabClick={onToggle}>
      {children}
    </VisualizationFabToolbar>
    <VisualizationFabToolbarFab iconName={icon} aria-label={label} isOpen={isFolded} onPress={onToggle} />
  </>
);

interface ButtonProps {
  icon: string;
  label: string;
  onPress: () => void;
}

const Button = ({ icon, label, onPress }: ButtonProps) => (
  <PavIconButton iconName={icon} aria-label={label} fill="#ffffff" theme="dark" onPress={onPress} />
);

/**
 * The handlers for measuring and sheets take no argument: they flip what the state holds and
 * ignore the value that the control reports. What is drawn as active is thus the state, even when
 * a press was turned down.
 */
const Toggle = ({ icon, label, isActive, onPress }: ButtonProps & { isActive: boolean }) => (
  <PavToggleIconButton iconName={icon} aria-label={label} theme="dark" isActive={isActive} onIsActiveChange={onPress} />
);

/**
 * The row spans the whole width, so box-none is needed: touches between the buttons go through to
 * the view. Otherwise a strip 56 high would keep taps and drags from the model.
 */
const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: 56,
    flexDirection: 'row',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
});
