/*
 * Takes one flat set of properties, fills in the default texts and splits it by lists of names
 * into groups for the tool bar, the main menu and the settings; properties that nothing here
 * claims end on the outer View. Open menus and choices belong to the owner: the parts only call
 * back, and change when new properties arrive. The component itself keeps the collapsed state of
 * the details card and the measured width of the viewer. That width and the class of the screen
 * decide which parts take their wide form.
 */
import { useEffect, useReducer, useState } from 'react';
import { StatusBar, View } from 'react-native';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { Layer, LayerStack } from '@/device/layers/Layer';
import { clipped, fillParent } from '@/pav/components/base/styling';
import { pavScreenSize } from '@/pav/components/utilities';
import { splitProps, withDefaults } from '../splitProps';
import { barToolPropNames, toolPropNames } from '../tools';
import type { VisualizationControlsProps } from '../types';
import { VisualizationEnums } from '../VisualizationEnums';
import { VisualizationDiagnosticsStatus } from './bars/VisualizationDiagnosticsStatus';
import { VisualizationToolbar } from './bars/VisualizationToolbar';
import { touchStyles, type Style, type Styles } from './looks';
import { VisualizationLayersMenu } from './menus/VisualizationLayersMenu';
import { mainMenuContentNames, VisualizationMainMenu } from './menus/VisualizationMainMenu';
import { VisualizationModelsMenu } from './menus/VisualizationModelsMenu';
import { VisualizationSheetsMenu } from './menus/VisualizationSheetsMenu';
import { settingsContentNames, VisualizationSettingsModal } from './settings/VisualizationSettingsModal';
import { VisualizationDetailsCard } from './VisualizationDetailsCard';

/**
 * Measured on the viewer, not on the screen. From this width on, the settings, sheets and layers
 * take their wide form.
 */
const LEAST_WIDTH_OF_BOXES = 480;

/** The tool bar, menus, windows and details card, laid over the 3D view that it is given as its child. */
export function VisualizationControls(props: VisualizationControlsProps) {
  // Each split works on what the one before left over, so the order counts: a name that stood in
  // two lists would go to the earlier group.
  const [toolProps, besideTools] = splitProps(withDefaults(props, defaults), toolPropNames);
  // Picks from the tools without taking them away: the main menu still gets all of toolProps,
  // those of the bar included.
  const [barToolProps] = splitProps(toolProps, barToolPropNames);
  const [menuContent, besideMenu] = splitProps(besideTools, mainMenuContentNames);
  const [settingsContent, own] = splitProps(besideMenu, settingsContentNames);
  const {
    children,
    style,
    mainMenuStyle,
    mainMenuTitleText,
    hideMenu,
    isMainMenuOpen,
    onIsMainMenuOpenChange,
    models,
    selectedModel,
    onSelectedModelChange,
    isModelsMenuOpen,
    onIsModelsMenuOpenChange,
    isSettingsMenuOpen,
    onIsSettingsMenuOpenChange,
    sheetsList,
    selectedSheet,
    onSelectedSheetChange,
    sheetsTitleText,
    sheetsSearchPlaceholder,
    isSheetsMenuOpen,
    onIsSheetsMenuOpenChange,
    layersList,
    onLayerToggle,
    onAllLayersToggle,
    allLayersText,
    isLayersMenuOpen,
    selectedObject,
    onSelectedObjectChange,
    parentHeight,
    parentWidth,
    diagnosticsStatus,
    diagnosticsText,
    ...extraProps
  } = own;

  // Undefined, null and an object without keys all count as no selection.
  const hasSelection = Object.keys(selectedObject ?? {}).length > 0;
  const [isDetailsCardCollapsed, setIsDetailsCardCollapsed] = useState(true);
  // React allows a component to set its own state while drawing, and then draws it again before
  // its children. The second condition keeps this from going on forever. Because of the reset, the
  // card opens collapsed for the next selection, while a direct change from one object to another
  // leaves it as it was.
  if (!hasSelection && !isDetailsCardCollapsed) setIsDetailsCardCollapsed(true);

  // These last, so that the children that compare their properties are not drawn again for nothing.
  const flipDetailsCard = useLatestCallback(() => setIsDetailsCardCollapsed((isCollapsed) => !isCollapsed));
  // The call without an argument tells the owner that nothing is selected any more.
  const clearSelection = useLatestCallback(() => onSelectedObjectChange?.());
  // This and its neighbours only ask: the menu stays as it is until the owner passes a changed
  // flag.
  const openMainMenu = useLatestCallback(() => onIsMainMenuOpenChange?.(true));
  const closeMainMenu = useLatestCallback(() => onIsMainMenuOpenChange?.(false));
  const openModelsMenu = useLatestCallback(() => onIsModelsMenuOpenChange?.(true));
  const closeModelsMenu = useLatestCallback(() => onIsModelsMenuOpenChange?.(false));
  // Shared by the main menu and both forms of the diagnostics status, so a tap on the status leads
  // to the settings.
  const openSettings = useLatestCallback(() => onIsSettingsMenuOpenChange?.(true));

  const isScreenWide = useIsScreenWide();
  // The viewer may share the screen with other panels.
  const [width, setWidth] = useState(Infinity);
  // Until the first layout the width is Infinity, so a wide screen alone decides. Afterwards a
  // viewer of 479 on a wide screen gets the narrow form of the settings, sheets and layers, while
  // the main menu, the models menu and the details card still go by the screen.
  const hasRoomForBoxes = isScreenWide && width >= LEAST_WIDTH_OF_BOXES;
  // Also decides where the diagnostics status goes: into the side bar if there is one, or below
  // the view on a narrow screen. A wide screen without a side bar shows none.
  const hasSideBar = isScreenWide && mainMenuStyle === VisualizationEnums.MainMenuStyles.SIDEBAR_FLOATING_BUTTONS_LEFT;
  // Off when the settings, or their diagnostics part, are absent.
  const isDiagnosticsModeOn = props.settings?.diagnostics?.isDiagnosticsModeOn ?? false;
  const styles = getVisualizationControlsStyles(style);

  return (
    <View {...extraProps} style={styles.base}>
      <View style={styles.content}>
        <LayerStack>
          <Layer style={fillParent}>{children}</Layer>
          <View style={styles.controls} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
            <Layer style={styles.ground}>
              <VisualizationToolbar
                {...barToolProps}
                isScreenWide={hasSideBar}
                hideMenu={hideMenu}
                onOpenMenu={openMainMenu}
                isDiagnosticsOpen={hasSideBar && isDiagnosticsModeOn}
                diagnosticsStatus={diagnosticsStatus}
                diagnosticsText={diagnosticsText}
                onDiagnostics={openSettings}
              />
            </Layer>
            {hasSelection && (
              <VisualizationDetailsCard
                item={selectedObject!}
                isScreenWide={isScreenWide}
                isCollapsed={isDetailsCardCollapsed}
                onIsCollapsedChange={flipDetailsCard}
                isIsolateActive={toolProps.isIsolateSelected}
                isIsolateDisabled={toolProps.isIsolateDisabled}
                onIsolate={toolProps.onIsolate}
                onClose={clearSelection}
                parentHeight={parentHeight}
                parentWidth={parentWidth}
              />
            )}
            <VisualizationMainMenu
              {...toolProps}
              {...menuContent}
              isOpen={isMainMenuOpen}
              isScreenWide={isScreenWide}
              titleText={mainMenuTitleText}
              onClose={closeMainMenu}
              onModels={openModelsMenu}
              onSettings={openSettings}
            />
            <VisualizationModelsMenu
              isOpen={isModelsMenuOpen}
              isScreenWide={isScreenWide}
              titleText={menuContent.modelsText}
              models={models}
              selectedModel={selectedModel}
              onSelect={onSelectedModelChange}
              onClose={closeModelsMenu}
            />
            <VisualizationSettingsModal
              {...settingsContent}
              isOpen={isSettingsMenuOpen}
              isScreenWide={hasRoomForBoxes}
              titleText={menuContent.settingsText}
              onClose={() => onIsSettingsMenuOpenChange?.(false)}
            />
            <VisualizationSheetsMenu
              isOpen={isSheetsMenuOpen}
              isScreenWide={hasRoomForBoxes}
              sheetsTitleText={sheetsTitleText}
              searchPlaceholder={sheetsSearchPlaceholder}
              sheetsList={sheetsList}
              sheetSelected={selectedSheet}
              onSelect={onSelectedSheetChange}
              onClose={() => onIsSheetsMenuOpenChange?.(false)}
            />
            <VisualizationLayersMenu
              isOpen={isLayersMenuOpen}
              isScreenWide={hasRoomForBoxes}
              layersText={toolProps.layersText}
              allLayersText={allLayersText}
              layersList={layersList}
              onLayerToggle={onLayerToggle}
              onAllLayersToggle={onAllLayersToggle}
              onClose={toolProps.onLayers}
            />
          </View>
        </LayerStack>
      </View>
      <StatusBar barStyle="light-content" />
      <VisualizationDiagnosticsStatus
        isOpen={!isScreenWide && isDiagnosticsModeOn}
        isScreenWide={isScreenWide}
        status={diagnosticsStatus}
        text={diagnosticsText}
        onPress={openSettings}
      />
    </View>
  );
}

/**
 * The texts can be replaced one by one, and a text passed as undefined still gets its default. The
 * connection rows of the main menu stay hidden until the owner passes hideConnectInfo as false.
 * What is not listed here stays undefined, which counts as off for the flags.
 */
const defaults: VisualizationControlsProps = {
  connectionOpenText: 'Open',
  connectionCloseText: 'Close',
  searchText: 'Search',
  filterText: 'Filter',
  homeText: 'Home',
  setHomeText: 'Set Home',
  resetHomeText: 'Reset Home',
  fitText: 'Fit',
  clipText: 'Clip',
  measureText: 'Measure',
  flyText: 'Fly',
  xRayText: 'X-Ray',
  isolateText: 'Isolate',
  zoomAreaText: 'Zoom Area',
  undoText: 'Undo',
  redoText: 'Redo',
  snapshotText: 'Snapshot',
  refreshText: 'Refresh',
  propertiesText: 'Properties',
  layersText: 'Layers',
  fileDividerText: 'File',
  modelsText: 'Models',
  settingsText: 'Settings',
  helpText: 'Help',
  allLayersText: 'All Layers',
  sheetsTitleText: 'Sheets',
  sheetsSearchPlaceholder: 'Search',
  diagnosticsText: 'Diagnostics',
  hideConnectInfo: true,
};

/** Draws again after each change of the screen's size, a turn later, when the new size is in effect. */
function useIsScreenWide() {
  // The count itself is never read. Its change makes React draw again, and the hook then asks for
  // the width class anew.
  const [, drawAgain] = useReducer((count) => count + 1, 0);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const onChange = () => {
      // Several changes in quick succession lead to a single drawing, the one after the last of
      // them.
      clearTimeout(timer);
      timer = setTimeout(drawAgain);
    };
    pavScreenSize.addChangedListener(onChange);
    // Both steps are needed: the listener would otherwise outlive the component, and a timer
    // already set would still fire after its end.
    return () => {
      pavScreenSize.removeChangedListener(onChange);
      clearTimeout(timer);
    };
  }, []);
  // Read at every drawing and not kept in state, so a drawing for any other reason also sees the
  // present size.
  return pavScreenSize.isWide();
}

/**
 * The owner's style comes last in base, so it can override the flex.
 */
const getVisualizationControlsStyles = (style: Style) =>
  ({
    base: [{ flex: 1 }, style],
    // The children end above the diagnostics status too: it would cover half of the floating buttons.
    content: { flex: 1 },
    controls: [{ flex: 1 }, clipped, touchStyles.childrenOnly],
    ground: [fillParent, touchStyles.childrenOnly],
  }) satisfies Styles;
