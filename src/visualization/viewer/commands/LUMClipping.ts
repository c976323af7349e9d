import { Vec3 } from '@/device/view3d/values';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { LUMCommand, type ToolSwitch } from './LUMCommand';

/** Cuts the models open with six planes. */
export class LUMClipping extends LUMCommand {
  override readonly modelDimensions = LUM_ENUM.ModelDimensions.THREE_D;
  /** Where the planes start: around the model that was loaded last. */
  openModelsRangeMin = new Vec3(0, 0, 0);
  openModelsRangeMax = new Vec3(0, 0, 0);
  private lastHiddenPlaneIds: number[] = [];

  get handleClipCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleClipCallback(toolSwitch) {
    this.takeSwitch(toolSwitch);
  }

  private get activePlanes() {
    const { clipPlanes } = this.view;
    return clipPlanes?.isActive ? clipPlanes : undefined;
  }

  readonly toggleClipActive = () => {
    const { clipPlanes } = this.view;
    if (clipPlanes?.isActive) clipPlanes.pause();
    else clipPlanes?.resume();
  };

  readonly handleClipInvert = () => this.activePlanes?.invertClipping();

  readonly handleClipReset = () => this.activePlanes?.resetClippingPlanes();

  /** Hides the selected planes or shows them again. Without a selection it brings back those hidden last. */
  readonly handleClipDeletePlane = () => {
    const planes = this.activePlanes;
    if (!planes) return;
    const ids = planes.getSelectedPlaneIds();
    if (ids[0] === undefined) return planes.showPlanes(this.lastHiddenPlaneIds);
    if (!planes.isPlaneEnabled(ids[0])) return planes.showPlanes(ids);
    this.lastHiddenPlaneIds = ids;
    planes.hidePlanes(ids);
  };

  readonly handleClip = () => {
    const { clipPlanes } = this.view;
    if (!clipPlanes || !this.lum.hasOpenModel) return;
    if (clipPlanes.isActive || clipPlanes.isPaused) clipPlanes.stop();
    else clipPlanes.start(this.openModelsRangeMin, this.openModelsRangeMax);
  };

  protected readonly builtIn = this.handleClip;

  /** Planes that were started while the model was loading stand around something else, and may cut all of it away. */
  startAnew() {
    const { clipPlanes } = this.view;
    const wasActive = clipPlanes?.isActive;
    clipPlanes?.stop();
    if (wasActive) this.handleClip();
  }

  changeRange(min: Vec3, max: Vec3) {
    const { clipPlanes } = this.view;
    this.openModelsRangeMin = min;
    this.openModelsRangeMax = max;
    if (clipPlanes?.isActive || clipPlanes?.isPaused) clipPlanes.changeRange(min, max);
  }

  protected override createTool() {
    this.view.createClipPlanes();
    this.isInitialized = true;
    const showBar = (isOpen: boolean) => this.lum.setState({ fabToolBar: { isClippingFabToolbarOpen: isOpen } });
    const showMode = (isOn: boolean) => {
      this.lum.setState({ isClipSelected: isOn, isInClippingMode: isOn });
      showBar(isOn);
    };
    Object.assign(this.view.clipPlanes ?? {}, {
      onStart: () => showMode(true),
      onStop: () => showMode(false),
      onPause: () => showBar(false),
      onResume: () => showBar(true),
    });
  }
}
