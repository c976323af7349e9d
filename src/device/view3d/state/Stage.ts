import type { Bounds, Facts, ModelFaultReason, Triple } from '../types';
import type { Target } from '../values';

/** x, y or z. */
export type Axis = 0 | 1 | 2;

/** What the view's state needs of the side that holds the geometry and draws it. */
export interface Stage {
  readonly rig: CameraRig;
  /** However often it is asked for in one turn, one frame is drawn. */
  requestFrame(): void;
  /** Fails for a model that cannot be fetched or read. */
  load(source: ModelSource, signal: AbortSignal): Promise<ModelContent>;
  /** The nearest part at this place that the state lets be tapped. */
  pick(at: Point): Picked | undefined;
  /** Nothing for a place behind the eye. */
  project(place: Triple): Point | undefined;
  /** How an axis of length 1 lies on the view. */
  directionOf(axis: Axis): Point;
  /** A PNG as Base64. */
  takePicture(): Promise<string>;
  describe(): { product: Facts; system: Facts };
}

/** Why a model does not come. Whatever else `load` throws means that its file is broken. */
export class ModelFault extends Error {
  constructor(
    readonly reason: Exclude<ModelFaultReason, 'broken'>,
    /** Of the answer, if the server refused. */
    readonly status?: number,
  ) {
    super(`The model is ${reason}`);
  }
}

/** On the view, in points from its upper left corner. */
export interface Point {
  x: number;
  y: number;
}

export interface Picked {
  modelId: string;
  partId: number;
  place: Triple;
}

export interface ModelSource {
  id: string;
  url: string;
  type: Target;
  token?: string;
  matrix?: number[];
}

export interface ModelContent {
  /** The first has the id 1. */
  parts: Part[];
  triangles: number;
  bounds?: Bounds;
  /** Only a drawing has any. */
  sheets: Sheet[];
  defaultSheet?: string;
}

export interface Part {
  moniker: string;
  oidPath: string;
  bounds: Bounds;
}

export interface Sheet {
  name: string;
  levels: string[];
  bounds?: Bounds;
}

/** Moves the camera. Distances are points on the view. A promise ends when the camera has arrived or was stopped. */
export interface CameraRig {
  /** Where the camera stands, or where it is gliding to. */
  readonly pose: string;
  takePose(pose: string, glides: boolean): Promise<void>;
  /** Shows the whole box. Without a heading the direction of the look stays. */
  frame(bounds: Bounds, heading: string | undefined, glides: boolean): Promise<void>;
  stop(): void;
  /** Around what is looked at. */
  turn(dx: number, dy: number): void;
  /** Around the eye. */
  look(dx: number, dy: number): void;
  move(dx: number, dy: number): void;
  /** What lies under `about` stays there; without it, the middle does. */
  zoom(factor: number, about?: Point): void;
  fly(metres: number, keepsHeight: boolean): void;
}
