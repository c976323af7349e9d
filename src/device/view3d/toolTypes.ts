import type { Unit, Vec3, ZEMColor } from './values';

/** Each real change is reported once, before the call returns. A paused tool is not active. */
interface ViewTool {
  readonly isActive: boolean;
  readonly isPaused: boolean;
  onStart?: () => void;
  onStop?: () => void;
  stop(): void;
}

export interface PausableTool extends ViewTool {
  onPause?: () => void;
  onResume?: () => void;
  pause(): void;
  resume(): void;
}

export interface ClipPlanesTool extends PausableTool {
  start(min: Vec3, max: Vec3): void;
  /** The model has other bounds now. A side that the user has moved stays, if it still lies within them. */
  changeRange(min: Vec3, max: Vec3): void;
  invertClipping(): void;
  resetClippingPlanes(): void;
  getSelectedPlaneIds(): number[];
  isPlaneEnabled(id: number): boolean;
  hidePlanes(ids: number[]): void;
  showPlanes(ids: number[]): void;
}

export interface FlyTool extends ViewTool {
  crossHairPath: string;
  start(): void;
}

export interface IsolateTool extends ViewTool {
  /** Does nothing while no part is selected. */
  start(): void;
  /** The tool never moves the camera, so the argument changes nothing. */
  stop(restoresCamera?: boolean): void;
  canToggle(): boolean;
  /** Tells whether the tool is available, also if that has not changed. */
  raiseIsolateAvailableEvt(): void;
}

export interface MeasurementSettings {
  fontPath: string;
  iconPath: string;
  units: Unit;
  precision: number;
  selectedPointColor: ZEMColor;
  deSelectedPointColor: ZEMColor;
  defaultColor: ZEMColor;
  lineColor: ZEMColor;
  movingPointColor: ZEMColor;
  showDimesionsAlongXYZ: boolean;
  /** The view has turned placement on. Never called for a write of `pointPlacementMode`. */
  onPointPlacementModeActive?: () => void;
}

export interface MeasurementTool extends PausableTool {
  pointPlacementMode: boolean;
  visible: boolean;
  start(): void;
  updateConfig(settings: MeasurementSettings): void;
  deleteCurrentActiveMeasurement(): void;
}

export interface Snapshot {
  /** A PNG as Base64, without a "data:" part. */
  options: { data: string };
}

export interface SnapshotTool {
  /** A picture that cannot be taken is dropped. */
  start(): void;
}

export interface SheetTool {
  getSheets(): Promise<string[]>;
  /** Empty while no drawing is open. */
  getActiveSheet(): Promise<string>;
  setActiveSheet(name: string): Promise<void>;
  addActiveSheetChangedEventHandler(handler: (name: string) => void): void;
}

export interface LevelVisibilityChange {
  levelName: string;
  visibility: boolean;
}

/** Visibility is that on the active sheet. */
export interface LevelsTool {
  levelVisibilityChangedEvent?: (change: LevelVisibilityChange) => void;
  getLevelNames(sheet: string): Promise<string[]>;
  getLevelVisibility(level: string): Promise<boolean>;
  setLevelVisibility(level: string, isVisible: boolean): void;
}

export interface ViewAxis {
  updateLayers(dataPath: string, fontPath: string): void;
  display(isShown: boolean): void;
}
