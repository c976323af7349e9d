/*
 * Links the measuring command, the view's measurement and the toolbar state. Selecting the command
 * creates the measurement on first use and then starts or stops it. The measurement's own events
 * come back through showMode and showBar, which write the state that the toolbar is drawn from.
 * Settings changed before a measurement exists are kept here and handed over at creation; later
 * changes are passed on at once.
 */
import type { MeasurementSettings } from '@/device/view3d/toolTypes';
import { Units, ZEMColor } from '@/device/view3d/values';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { LUMCommand, type ToolSwitch } from './LUMCommand';

/** Measures distances between points on the models. */
export class LUMMeasurement extends LUMCommand {
  override readonly modelDimensions = LUM_ENUM.ModelDimensions.THREE_D;
  private settings: MeasurementSettings = {
    fontPath: '',
    iconPath: '',
    units: Units.METERS,
    precision: 3,
    selectedPointColor: new ZEMColor(0, 0.5, 1, 0.6),
    deSelectedPointColor: new ZEMColor(0.3, 0.3, 0.3, 0.6),
    defaultColor: new ZEMColor(0, 0.7, 1, 0.6),
    lineColor: new ZEMColor(0.3, 0.7, 0.9, 1),
    movingPointColor: new ZEMColor(0, 0.8, 0.2, 0.8),
    showDimesionsAlongXYZ: true,
    onPointPlacementModeActive: () => this.onPlaceMeasurementPointActiveCallback(),
  };

  get handleMeasurementCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleMeasurementCallback(toolSwitch) {
    this.takeSwitch(toolSwitch);
  }

  get fontPath() {
    return this.settings.fontPath;
  }

  set fontPath(fontPath) {
    this.configure({ fontPath });
  }

  get iconPath() {
    return this.settings.iconPath;
  }

  set iconPath(iconPath) {
    this.configure({ iconPath });
  }

  /**
   * Flips the bar from the state as it stands, then pauses or resumes. With an open bar and an
   * active measurement the state gets false here, and onPause reports the same false again.
   */
  readonly toggleMeasureActive = () => {
    const { measurement } = this.view;
    this.showBar(!this.lum.state.fabToolBar.isMeasuringFabToolbarOpen);
    if (measurement?.isActive) measurement.pause();
    else measurement?.resume();
  };

  /**
   * Does nothing while the measurements are hidden, so that no points are placed out of sight.
   */
  readonly handleMeasurePlacePoint = () => {
    const { isMeasurementHiddenActive, isMeasurentPlacementActive } = this.lum.state;
    if (!isMeasurementHiddenActive) this.setPlacement(!isMeasurentPlacementActive);
  };

  readonly handleDeleteMeasurement = () => this.view.measurement?.deleteCurrentActiveMeasurement();

  /** The view keeps its placement mode while it is hidden; only the toggle goes off. */
  readonly handleMeasurmentVisibility = () => {
    const { measurement } = this.view;
    const isHidden = !this.lum.state.isMeasurementHiddenActive;
    if (measurement) measurement.visible = !isHidden;
    // On showing again the toggle is read back from the view: with placement on, hiding gives
    // false and showing gives true.
    const isPlacing = !isHidden && Boolean(measurement?.pointPlacementMode);
    this.lum.setState({ isMeasurementHiddenActive: isHidden, isMeasurentPlacementActive: isPlacing });
  };

  /**
   * Until both paths are set nothing is created, and the optional calls below do nothing. A paused
   * measurement is stopped, not resumed.
   */
  readonly handleMeasure = () => {
    if (!this.lum.hasOpenModel) return;
    if (!this.view.measurement && this.fontPath && this.iconPath) this.createMeasurement();
    const { measurement } = this.view;
    if (measurement?.isActive || measurement?.isPaused) measurement.stop();
    else measurement?.start();
  };

  /**
   * Has to stand below handleMeasure: fields are initialised in order, and further up this would
   * be undefined.
   */
  protected readonly builtIn = this.handleMeasure;

  /** The measurement itself waits for its first use. */
  protected override createTool() {
    this.isInitialized = true;
  }

  private createMeasurement() {
    this.view.createMeasurement(this.settings);
    // The handlers are attached before handleMeasure calls start, so the first start is reported
    // too.
    Object.assign(this.view.measurement ?? {}, {
      onStart: () => this.showMode(true),
      onStop: () => this.showMode(false),
      onPause: () => this.showBar(false),
      onResume: () => this.showBar(true),
    });
  }

  private configure(change: Partial<MeasurementSettings>) {
    this.settings = { ...this.settings, ...change };
    this.view.measurement?.updateConfig(this.settings);
  }

  private onPlaceMeasurementPointActiveCallback() {
    this.setPlacement(true);
  }

  private setPlacement(isOn: boolean) {
    this.lum.setState({ isMeasurentPlacementActive: isOn });
    if (this.view.measurement) this.view.measurement.pointPlacementMode = isOn;
  }

  private showMode(isOn: boolean) {
    this.lum.setState({
      isInMeasureMode: isOn,
      isMeasureSelected: isOn,
      isMeasurentPlacementActive: isOn,
      isMeasurementHiddenActive: false,
    });
    this.showBar(isOn);
  }

  private showBar(isOpen: boolean) {
    this.lum.setState({ fabToolBar: { isMeasuringFabToolbarOpen: isOpen } });
  }
}
