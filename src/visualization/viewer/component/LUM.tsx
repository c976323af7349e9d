/*
 * Joins the host's props, the 3D view and the controls around it. The store holds the state and
 * the link to the view; the tools, settings and models are built on it and do the work, while this
 * component passes on life cycle steps, prop changes and events. The view is attached on mounting,
 * but models are opened only after handleViewCreation, which marks the view as created before it
 * lets the other parts use it. The controls are drawn from the state, and what the user does there
 * comes back through the handlers given to them.
 */
import { Observer } from 'mobx-react-lite';
import { Component, createRef } from 'react';
import { AppState, type NativeEventSubscription, StyleSheet, View } from 'react-native';
import { defaultPromiseHandler } from '@/core/utilities/defaultPromiseHandler';
import { clamp } from '@/device/basics';
import { ZEMView } from '@/device/view3d';
import type { LocateEvent, ResourceLoadEvent, TelemetryEvent, View3D } from '@/device/view3d/types';
import { PavProgressBar } from '@/pav/components';
import { VisualizationControls } from '@/visualization/controls';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import type { LUMModelObject } from '@/visualization/viewer/models/LUMModelObject';
import { controlTexts } from '@/visualization/viewer/strings/controlTexts';
import { controlPropsOfState, controlPropsOfTools } from './controlProps';
import { FloatingToolbars } from './FloatingToolbars';
import { type LUMProps, shouldMenuBeHidden, shouldModelsMenuBeHidden } from './LUMProps';
import { selectLocated } from './selectLocated';
import { ViewerModels } from './ViewerModels';
import { ViewerSettings } from './ViewerSettings';
import { ViewerStore } from './ViewerStore';
import { ViewerTools } from './ViewerTools';

const MAX_LOCATE_RADIUS = 15;

/** The 3D viewer: the view, the controls around it, and the parts that join the two. */
export class LUM extends Component<LUMProps> {
  /**
   * A host that leaves these out gets both menus; it has to pass false to be without them.
   */
  static defaultProps = { sheets: true, levels: true };

  /**
   * The order of these fields matters: each of the parts takes ones that were built above it.
   */
  private readonly store = new ViewerStore(this);
  private readonly tools = new ViewerTools(this.store);
  private readonly settings = new ViewerSettings(this.store, this.tools.commands.isolate);
  private readonly models = new ViewerModels(this.store, this.tools, this.settings);
  private readonly view = createRef<View3D>();
  /**
   * The props of the construction. The functions for sign-in and connection are taken from here,
   * so a host that passes others later still has the first ones called.
   */
  private readonly firstProps = this.props;
  /**
   * The last state that was seen, which tells a return from the background from a repeated report.
   */
  private appState = AppState.currentState;
  private appStateSubscription?: NativeEventSubscription;
  /**
   * Holds a single callback; adding another replaces it.
   */
  private resourceLoadCallback?: (event: ResourceLoadEvent) => void;

  OpenModel(models: LUMModelObject[], closeOthers = false) {
    return this.models.OpenModel(models, closeOthers);
  }

  CloseAllModels(closeCommands = false) {
    return this.models.CloseAllModels(closeCommands);
  }

  componentDidMount() {
    // React fills the refs before it calls this method, so the view is there. It has to be
    // attached before the settings and tools mount and before the radius is set.
    this.store.attach(this.view.current!);
    this.appStateSubscription = AppState.addEventListener('change', (appState) => {
      // From background to active draws again; from active to active does not.
      const isBack = appState === 'active' && /inactive|background/.test(this.appState);
      if (isBack) this.store.zemView.model.commitCameraChanges(1);
      this.appState = appState;
    });
    this.settings.mount();
    this.tools.mount();
    if (this.props.locateRadius !== undefined) this.setLocateRadius();
  }

  componentDidUpdate(previous: LUMProps) {
    const { props, store } = this;
    if (props.locateRadius !== previous.locateRadius) this.setLocateRadius();
    // Compared by identity, so a host that builds a new array on each render sets the models anew
    // each time. A change before the view exists can be passed over, since handleViewCreation
    // reads the props of that moment.
    if (props.models !== previous.models && store.viewCreated) this.models.setModelMap();
    if (props.properties !== previous.properties) store.setState({ properties: props.properties });
    this.tools.update(previous);
    this.settings.update(previous);
    // The state would otherwise keep the menu open while it is hidden. Asking first whether it is
    // open avoids a write on each update.
    if (this.handleHideMenu && store.state.isMainMenuOpen) store.setState({ isMainMenuOpen: false });
  }

  componentWillUnmount() {
    // The app's state outlives the component, and the listener would go on calling a view that is
    // gone.
    this.appStateSubscription?.remove();
    this.models.unmount();
  }

  render() {
    // Only what is read inside this function is tracked, so the state is read in renderControls. A
    // change of it then draws the controls again without new props.
    return <Observer>{() => this.renderControls()}</Observer>;
  }

  private renderControls() {
    const { props, firstProps, tools, settings, models } = this;
    const { state } = this.store;
    return (
      <VisualizationControls
        {...controlTexts(settings.localizer)}
        {...controlPropsOfState(state)}
        {...controlPropsOfTools(tools.commands)}
        mainMenuStyle={props.mainMenuStyle ?? LUM_ENUM.MainMenuStyles.FLOATING_BUTTONS_LEFT}
        mainMenuTitleText={props.mainMenuTitle ?? ''}
        hideMenu={this.handleHideMenu}
        hideModelsMenu={this.handleHideModelsMenu}
        onIsMainMenuOpenChange={this.handleIsMainMenuOpenChange}
        onIsModelsMenuOpenChange={this.handleIsModelsMenuOpenChange}
        onSelectedModelChange={models.handleSelectedModelChange}
        onSelectedObjectChange={this.handleSelectedObjectChange}
        onIsSettingsMenuOpenChange={settings.handleIsSettingsMenuOpenChange}
        onSettingsChange={settings.handleSettingsChange}
        onCopyInformationToClipboard={settings.handleCopyInformationDataToClipboard}
        hideUserInfo={!firstProps.signIn && !firstProps.signOut}
        isSignedIn={Boolean(props.isSignedIn)}
        userName={props.userName}
        onSignIn={firstProps.signIn}
        onSignOut={firstProps.signOut}
        hideConnectInfo={!firstProps.connect && !firstProps.disconnect}
        connectionName={props.connectionName}
        onConnect={firstProps.connect}
        onDisconnect={this.handleDisconnect}
        onConnectionOpen={firstProps.open}
        onConnectionClose={firstProps.close}
      >
        <View style={StyleSheet.absoluteFill}>
          <ZEMView
            ref={this.view}
            kept={props.keptView}
            onViewCreation={this.handleViewCreation}
            onModelLoaded={models.handleModelLoaded}
            onModelRefreshed={models.handleModelRefreshed}
            onModelUnloaded={models.handleModelUnloaded}
            onError={models.handleErrors}
            onResourceLoadEvent={this.resourceLoadedhandler}
            onTelemetry={this.handleTelemetry}
            onLocate={this.lumDefaultOnLocateCallback}
            onSelectionChanged={props.selectionChanged}
            onCameraChange={settings.handleCameraChangeCallback}
            onCanCameraUndo={tools.commands.undo.handleCanCameraUndo}
            onCanCameraRedo={tools.commands.redo.handleCanCameraRedo}
            onHeightChange={this.handleHeightChange}
          />
          {state.isRefreshing && (
            <View style={styles.progress}>
              <PavProgressBar isIndeterminate />
            </View>
          )}
          <FloatingToolbars
            state={state}
            tools={tools}
            localizer={settings.localizer}
            hasSheets={Boolean(props.sheets)}
          />
        </View>
      </VisualizationControls>
    );
  }

  /**
   * Before the view is created the host's hideMenu decides; without it, the menu is hidden for one
   * model or none and shown from two on. Afterwards shouldMenuBeHidden decides.
   */
  private get handleHideMenu() {
    const { props } = this;
    return this.store.viewCreated ? shouldMenuBeHidden(props) : (props.hideMenu ?? props.models.length <= 1);
  }

  private get handleHideModelsMenu() {
    return shouldModelsMenuBeHidden(this.props);
  }

  /**
   * A radius that is taken back, from 7 to undefined, becomes 1 and not 0, because the fallback
   * comes before the clamp.
   */
  private setLocateRadius() {
    this.store.zemView.model.setLocateRadius(clamp(this.props.locateRadius || 1, 0, MAX_LOCATE_RADIUS));
  }

  private readonly handleViewCreation = () => {
    const { store } = this;
    // Comes first, as handleHideMenu and componentDidUpdate go by this mark.
    store.setViewCreated();
    this.models.setModelMap();
    this.settings.handleViewCreation();
    this.tools.handleViewCreation();
    store.setState({ height: store.zemView.viewHeight, width: store.zemView.viewWidth });
    // Comes last, so that the host finds the size of the view already in the state.
    this.props.viewerLoaded?.();
  };

  /**
   * Two kinds of event have a function of their own among the props; the added callback gets every
   * kind, after them.
   */
  private readonly resourceLoadedhandler = (event: ResourceLoadEvent) => {
    if (event.event === 'resource-loading') this.props.modelStreaming?.();
    if (event.event === 'resource-cached') this.props.modelLoaded?.();
    this.resourceLoadCallback?.(event);
  };

  /**
   * The view needs no answer, so the promise ends here, and its failure goes to the handler.
   */
  private readonly lumDefaultOnLocateCallback = (event: LocateEvent) =>
    void defaultPromiseHandler(selectLocated(event, this.store));

  private readonly handleDisconnect = () => {
    this.settings.handleSettings(true);
    // Not awaited: the host's disconnect is called while models may still be closing.
    void this.CloseAllModels(true);
    this.firstProps.disconnect?.();
  };

  private readonly handleTelemetry = (event: TelemetryEvent) => this.props.telemetry?.(event);
  private readonly handleHeightChange = (height: number) => this.store.setState({ height });
  /**
   * Clears the state but not the host's prop. The same properties object passed again therefore
   * stays closed, and only a different one shows the card anew.
   */
  private readonly handleSelectedObjectChange = () => this.store.setState({ properties: undefined });
  private readonly handleIsMainMenuOpenChange = (isMainMenuOpen: boolean) => this.store.setState({ isMainMenuOpen });
  private readonly handleIsModelsMenuOpenChange = (isModelsMenuOpen: boolean) =>
    this.store.setState({ isModelsMenuOpen });

  // For documents and products that build on this; nothing here calls these.

  addResourceLoadEvent(callback: (event: ResourceLoadEvent) => void) {
    this.resourceLoadCallback = callback;
  }

  resetSettingsToDefaults() {
    this.store.setState({ currentCameraProjection: LUM_ENUM.CameraProjection.PERSPECTIVE });
  }

  handleWidthChange(width: number) {
    this.store.setState({ width });
  }
}

/**
 * The bar lies over the view, so it takes no touches and leaves them to the model.
 */
const styles = StyleSheet.create({
  progress: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none' },
});
