import type { FunctionComponent, Ref } from 'react';
import type { KeptView } from './KeptView';
import type {
  ClipPlanesTool,
  FlyTool,
  IsolateTool,
  LevelsTool,
  MeasurementSettings,
  MeasurementTool,
  SheetTool,
  Snapshot,
  SnapshotTool,
  ViewAxis,
} from './toolTypes';
import type {
  BackgroundInputType,
  CameraProjection,
  Preference,
  RenderingEffect,
  Target,
  ZEMColor,
  ZEMLocalize,
  ZEMRange,
  ZEMSelection,
  ZEMSelectionChanged,
  ZEMTransform,
} from './values';

/** Shows 3D models and drawings. It fills the room that it is given. */
export type ZEMViewComponent = FunctionComponent<ViewProps & { ref?: Ref<View3D> }>;

export interface ViewProps extends ViewEvents {
  /** Counts as it is at the mount. Without it, a model is fetched each time that it is opened. */
  kept?: KeptView;
}

/** Metres; y is up. */
export type Triple = [x: number, y: number, z: number];

export interface Bounds {
  min: Triple;
  max: Triple;
}

/** Nothing is reported after unmounting. */
export interface ViewEvents {
  /** Once, on a later turn than mounting, when there is a surface with a size. */
  onViewCreation?: () => void;
  onHeightChange?: (height: number) => void;
  onResourceLoadEvent?: (event: ResourceLoadEvent) => void;
  onModelLoaded?: (event: ModelLoadedEvent) => void;
  /** What stood in a model's place has been replaced. */
  onModelRefreshed?: (event: ModelLoadedEvent) => void;
  onModelUnloaded?: (event: ModelEvent) => void;
  onTelemetry?: (event: TelemetryEvent) => void;
  /** A model could not be fetched or read, when it was opened or refreshed. */
  onError?: (event: ViewErrorEvent) => void;
  /** A tap that no tool took. It selects nothing by itself. */
  onLocate?: (event: LocateEvent) => void;
  onSelectionChanged?: (event: ZEMSelectionChanged) => void;
  /** A movement has ended, or the projection has changed. */
  onCameraChange?: () => void;
  onCanCameraUndo?: (canUndo: boolean) => void;
  onCanCameraRedo?: (canRedo: boolean) => void;
}

export interface ModelEvent {
  'target-name': string;
}

export interface ResourceLoadEvent extends ModelEvent {
  event: 'resource-loading' | 'resource-cached';
}

export interface ModelLoadedEvent extends ModelEvent {
  /** Absent for a model that holds nothing to draw. */
  'target-range'?: Bounds;
  /** It was at hand from an earlier view, and may have changed since. */
  isOutdated?: boolean;
}

export interface TelemetryEvent extends ModelEvent {
  milliseconds: number;
}

/** There was no answer, or the server refused, or the file is compressed or broken. */
export type ModelFaultReason = 'unreachable' | 'refused' | 'compressed' | 'broken';

export interface ViewErrorEvent extends ModelEvent {
  errorType: 'http-failure';
  reason: ModelFaultReason;
  /** Of the answer, if the server refused. */
  status?: number;
}

export interface LocateEvent {
  'hit-records': HitRecord[];
}

export interface HitRecord extends ModelEvent {
  'target-type': Target;
  hits: [Hit, ...Hit[]];
}

export interface Hit {
  id?: number;
  range?: Bounds;
  extraData?: ExtraData;
  /** Left for whoever knows the part's name. */
  OID?: string;
}

export interface ExtraData {
  /** Empty for a part that has none. */
  oidPath: string;
  batches?: unknown;
  ObjectIdentity?: unknown;
}

/** All of it works from mounting on, also before `onViewCreation`. */
export interface View3D {
  readonly viewWidth: number;
  readonly viewHeight: number;
  readonly eventManager: object;
  readonly multiSelectEnabled: boolean;

  readonly model: ViewModels;
  readonly camera: ViewCamera;
  readonly backgroundManager: BackgroundManager;
  readonly information: ViewInformation;

  /** Each of these is there once its `create…` has been called. */
  readonly clipPlanes?: ClipPlanesTool;
  readonly flyNavigation?: FlyTool;
  readonly isolate?: IsolateTool;
  readonly measurement?: MeasurementTool;
  readonly snapshot?: SnapshotTool;
  readonly sheet?: SheetTool;
  readonly levels?: LevelsTool;
  readonly viewAxis?: ViewAxis;

  /** The view draws its own marks, so it fetches none of the files that these calls name. */
  createClipPlanes(): void;
  createFlyNavigation(crossHairPath: string): void;
  createIsolate(onAvailable: (isAvailable: boolean) => void): void;
  createMeasurement(settings: MeasurementSettings): void;
  createSnapshot(onPicture: (picture: Snapshot) => void): void;
  createSheet(): void;
  createLevels(): void;
  createViewAxis(dataPath: string, fontPath: string): void;
  /** Stops each tool that is active or paused. */
  closeAllCommands(): void;
}

export type OpenArguments = [
  isLastOfList: boolean,
  id: string,
  url: string,
  modelType: string,
  accessProtocol: string,
  cameraHeading: string,
  cameraProjection: string,
  selections: ZEMSelection[],
  selectionRange: ZEMRange | undefined,
  cameraLocks: string[],
  transform: ZEMTransform | undefined,
  token: string | undefined,
  parent: string | undefined,
  isAdding: boolean,
  identityMetadata: unknown,
];

export interface ViewModels {
  /** How it went is told by the events. The token goes to `url`, whatever that is: the caller answers for it. */
  open(...opening: OpenArguments): void;
  /** Silent, unless the model had finished loading. */
  close(id: string): Promise<void>;
  /** Fetches the models again and puts them in place. One that fails stays as it was, and `onError` tells of it. */
  refresh(ids: string[]): Promise<void>;
  /** For its refreshes from now on. */
  setToken(id: string, token: string): void;
  toggleModelVisibility(isVisible: boolean, id: string): void;

  /** Reports the part, also one that was selected before. -1 clears the selection. */
  selectObject(id: number, isAdding?: boolean, range?: ZEMRange, target?: string, extraData?: ExtraData): Promise<void>;
  /** Adds these parts, of every open model, and reports nothing. */
  batchSelect(selections: ZEMSelection[]): void;
  /** Reports -1 if something was selected. */
  clearSelectionList(): Promise<void>;
  getSelectedObjectsAndRange(): Promise<[objects: { ids: number[] }[], range: ZEMRange] | undefined>;

  /** The letters of the axes and distances, and the unit. */
  setLocale(localizer: ZEMLocalize): void;
  /** How many points beside a line still hit it. */
  setLocateRadius(radius: number): void;
  /** Draws the view again. */
  commitCameraChanges(frames: number): void;
  enableEffects(effects: RenderingEffect[]): void;
  disableEffects(effects: RenderingEffect[]): void;
  enablePreferences(preferences: Preference[]): void;
  disablePreferences(preferences: Preference[]): void;
}

export interface ViewCamera {
  /** Setting "none" changes nothing. */
  projection: CameraProjection;
  /** While it is set, `setHome` and `resetHome` do nothing. */
  homePositionLocked: boolean;
  homePositionLockedEvent?: (isLocked: boolean) => void;

  goHome(): Promise<void>;
  setHome(): void;
  resetHome(): void;
  fit(): void;
  undo(): void;
  redo(): void;
  clearUndoRedo(): void;
  setCameraProjection(projection: CameraProjection): Promise<void>;
  getCameraState(): Promise<{ isOrthographic: boolean }>;
  enableOptimizedNavigation(): void;
  disableOptimizedNavigation(): void;
  enableFlyTo(): void;
  disableFlyTo(): void;
  stopFlyToMotion(): void;
}

/** A colour, also as CSS writes it, or the path of a sky box. */
export type Background = ZEMColor | string;

export interface BackgroundManager {
  readonly activeBackgroundType: BackgroundInputType;
  /** Without data it is light grey. */
  setBackground(type: BackgroundInputType, data?: Background): void;
  getBackground(): Background;
}

export type Facts = Record<string, string | number | Record<string, string | number>>;

export interface ViewInformation {
  getProductInformation(): Promise<Facts>;
  getDocumentInformation(): Promise<Facts>;
  getSystemInformation(): Promise<Facts>;
}
