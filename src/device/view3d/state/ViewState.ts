/*
 * Holds what one 3D view knows and joins the parts that work on it: models, camera, background,
 * and the tools, which exist once their create method has run. News leaves in two ways: changed()
 * asks the stage for a frame, while report() and tell() call listeners for as long as the view is
 * mounted. A size and a surface may arrive in either order, and the creation is reported once when
 * both are there.
 */
import type { KeptView } from '../KeptView';
import type { MeasurementSettings, Snapshot, SnapshotTool, ViewAxis } from '../toolTypes';
import type { Background, BackgroundManager, View3D, ViewEvents, ViewInformation } from '../types';
import { type BackgroundInputType, ZEM_ENUM, ZEMColor } from '../values';
import { Camera } from './Camera';
import { ClipPlanes } from './ClipPlanes';
import { Fly } from './Fly';
import { Isolate } from './Isolate';
import { Measurement } from './Measurement';
import { Models } from './Models';
import { Levels, Sheets } from './sheets';
import type { Point, Stage } from './Stage';
import type { Tool } from './Tool';

/**
 * One instance serves all views and is handed out by getBackground, so it must not be altered in
 * place.
 */
const lightGrey = new ZEMColor(0.93, 0.93, 0.93);

/** All that the view remembers and reports. It draws nothing: its stage hears of changes, and draws what it finds. */
export class ViewState<OwnStage extends Stage = Stage> implements View3D {
  readonly eventManager = {};
  readonly multiSelectEnabled = false;
  readonly model: Models = new Models(this);
  readonly camera: Camera = new Camera(this);
  readonly backgroundManager: Backgrounds = new Backgrounds(this);
  readonly information: ViewInformation = informationOf(this);
  /**
   * Still undefined while the fields above are being built, so their constructors must not read
   * it.
   */
  readonly stage: OwnStage;
  viewWidth = 0;
  viewHeight = 0;
  isAxisShown = false;

  clipPlanes?: ClipPlanes;
  flyNavigation?: Fly;
  isolate?: Isolate;
  measurement?: Measurement;
  snapshot?: SnapshotTool;
  sheet?: Sheets;
  levels?: Levels;
  viewAxis?: ViewAxis;

  private isMounted = true;
  private hasSurface = false;
  private isCreated = false;

  constructor(
    private readonly currentEvents: () => ViewEvents,
    createStage: (view: ViewState) => OwnStage,
    readonly kept?: KeptView,
  ) {
    this.stage = createStage(this);
  }

  get tools(): Tool[] {
    // Tools not created yet drop out. The order here is the order in which closeAllCommands stops
    // them.
    return [this.clipPlanes, this.measurement, this.flyNavigation, this.isolate].filter((tool) => !!tool);
  }

  createClipPlanes() {
    this.clipPlanes ??= new ClipPlanes(this);
  }

  createFlyNavigation(crossHairPath: string) {
    // A second call keeps the tool with its state and replaces only the path.
    (this.flyNavigation ??= new Fly(this)).crossHairPath = crossHairPath;
  }

  createIsolate(onAvailable: (isAvailable: boolean) => void) {
    (this.isolate ??= new Isolate(this)).onAvailable = onAvailable;
  }

  createMeasurement(settings: MeasurementSettings) {
    (this.measurement ??= new Measurement(this, settings)).settings = settings;
  }

  createSnapshot(onPicture: (picture: Snapshot) => void) {
    const handOver = (data: string) => this.tell(onPicture, { options: { data } });
    // The picture comes later and goes through tell, so one that arrives after unmounting is
    // dropped. A picture that fails ends without any report.
    this.snapshot = { start: () => void this.stage.takePicture().then(handOver, () => {}) };
  }

  createSheet() {
    this.sheet ??= new Sheets(this);
  }

  createLevels() {
    this.levels ??= new Levels(this);
  }

  createViewAxis() {
    this.viewAxis = {
      updateLayers: () => {},
      display: (isShown) => {
        if (isShown === this.isAxisShown) return;
        this.isAxisShown = isShown;
        this.changed();
      },
    };
  }

  closeAllCommands() {
    for (const tool of this.tools) tool.stop();
  }

  /** A tap beside the tools' handles. */
  tap(at: Point) {
    if (this.measurement?.takesTaps) this.measurement.placePoint(at);
    else this.model.locate(at);
  }

  setSize(width: number, height: number) {
    // A view that is hidden for a while keeps its size, and with it its camera.
    if (!width || !height || (width === this.viewWidth && height === this.viewHeight)) return;
    const heightBefore = this.viewHeight;
    const { rig } = this.stage;
    // Read before the new size is stored, so that the pose put back below is the one held at the
    // old size.
    const { pose } = rig;
    this.viewWidth = width;
    this.viewHeight = height;
    // Zero sizes were turned away above, so a height of 0 before means that this is the first size
    // and there is no pose worth keeping.
    if (heightBefore) void rig.takePose(pose, false);
    else this.camera.showAnew();
    // A change of width alone is not reported: 800 by 600 to 1000 by 600 stays silent, 800 by 500
    // reports 500.
    if (this.isCreated && height !== heightBefore) this.report('onHeightChange', height);
    this.noteReadiness();
  }

  /** There is a surface to draw on, for the first time or again. */
  gainSurface() {
    this.hasSurface = true;
    this.noteReadiness();
  }

  unmount() {
    // Comes first, so that whatever closing the models would report no longer reaches a listener.
    this.isMounted = false;
    this.model.closeAll();
  }

  /** Something that shows has changed. */
  changed() {
    this.stage.requestFrame();
  }

  report<Name extends keyof ViewEvents>(name: Name, ...values: Parameters<Required<ViewEvents>[Name]>) {
    // The handlers are fetched for each report, so one that was replaced in the meantime is not
    // called any more.
    this.tell(this.currentEvents()[name] as ((...given: typeof values) => void) | undefined, ...values);
  }

  tell<Values extends unknown[]>(listener: ((...values: Values) => void) | undefined, ...values: Values) {
    if (this.isMounted) listener?.(...values);
  }

  private noteReadiness() {
    this.changed();
    if (this.isCreated || !this.hasSurface || !this.viewHeight) return;
    // Set at once and not in the later turn, otherwise a second call in between would report the
    // creation twice.
    this.isCreated = true;
    // The surface may come while the view is still mounting, before its owner is ready for it.
    void Promise.resolve().then(() => this.report('onViewCreation'));
  }
}

class Backgrounds implements BackgroundManager {
  activeBackgroundType: BackgroundInputType = ZEM_ENUM.BackgroundInputType.Color;
  private background: Background = lightGrey;

  constructor(private readonly view: ViewState) {}

  setBackground(type: BackgroundInputType, data?: Background) {
    this.activeBackgroundType = type;
    this.background = data || lightGrey;
    this.view.changed();
  }

  getBackground() {
    return this.background;
  }
}

/**
 * The stage is read inside the functions, at the time of asking, because it does not exist yet
 * when the view calls this.
 */
const informationOf = (view: ViewState): ViewInformation => ({
  getProductInformation: async () => view.stage.describe().product,
  getSystemInformation: async () => view.stage.describe().system,
  getDocumentInformation: async () =>
    Object.fromEntries(
      view.model.all.map(({ source, content }) => [
        source.id,
        { Name: source.id, Parts: content.parts.length, Triangles: content.triangles },
      ]),
    ),
});
