/*
 * Turns gestures and commands into movements of the stage's rig, and keeps the poses needed for
 * home, undo and redo. Poses are texts that come from the rig and go back to it unread. Gestures
 * pass through `steer`, which notes the pose before the first movement; `endGesture` then makes
 * one step of undo out of all of them. Commands such as `goHome` and `fit` pass through
 * `takeStep`, which closes an open gesture, notes the pose and waits for the rig. Both ways end in
 * `noteRest`, which reports the change.
 */
import type { ViewCamera } from '../types';
import type { CameraProjection } from '../values';
import { diagonalOf } from './space';
import type { Point } from './Stage';
import type { ViewState } from './ViewState';

/** Where the user has taken the camera. */
export interface Look {
  pose: string;
  home?: string;
  projection: CameraProjection;
}

/** Doubling the distance between two fingers flies on by about a fifth of the model's diagonal. */
const FLYING_SHARE = 0.3;

/** What the camera may do, its home and its history. The stage's rig does the moving. */
export class Camera implements ViewCamera {
  homePositionLockedEvent?: (isLocked: boolean) => void;
  isOptimized = false;
  private isOrthographic = false;
  private isHomeLocked = false;
  /**
   * Whether `goHome` and `fit` glide to their pose. Undo, redo and `resume` jump in either case.
   */
  private glides = false;
  private heading = 'isometric';
  private locks: string[] = [];
  /** Without one, home is the whole model from its heading, however the device is held by then. */
  private home?: string;
  private past: string[] = [];
  private future: string[] = [];
  /**
   * Set from the first movement of a gesture until its end, so it also tells that one is under
   * way.
   */
  private poseBeforeGesture?: string;
  /**
   * The movement begun last. `follow` compares it to learn whether another has taken its place.
   */
  private glide?: Promise<void>;

  constructor(private readonly view: ViewState) {}

  get isMoving() {
    return this.poseBeforeGesture !== undefined || this.glide !== undefined;
  }

  get projection(): CameraProjection {
    return this.isOrthographic ? 'orthographic' : 'perspective';
  }

  set projection(projection) {
    // Setting what already holds is passed over, so it reports no change.
    if (projection === 'none' || projection === this.projection) return;
    this.isOrthographic = projection === 'orthographic';
    this.noteRest();
  }

  get homePositionLocked() {
    return this.isHomeLocked;
  }

  set homePositionLocked(isLocked) {
    if (isLocked === this.isHomeLocked) return;
    this.isHomeLocked = isLocked;
    this.view.tell(this.homePositionLockedEvent, isLocked);
  }

  async setCameraProjection(projection: CameraProjection) {
    this.projection = projection;
  }

  async getCameraState() {
    return { isOrthographic: this.isOrthographic };
  }

  /** Starts anew, for a model that has just opened. */
  begin(heading: string, locks: string[]) {
    this.heading = heading;
    this.locks = locks;
    this.home = undefined;
    this.showAnew();
  }

  /** Jumps to the whole model, and forgets the movements: they were made over something else. */
  showAnew() {
    // Dropped rather than ended: `endGesture` would put a pose of the former model into the
    // history.
    this.poseBeforeGesture = undefined;
    this.clearUndoRedo();
    void this.frame(this.heading, false);
  }

  get look(): Look {
    return { pose: this.rig.pose, home: this.home, projection: this.projection };
  }

  /** Looks at a model again as before. */
  resume({ pose, home, projection }: Look) {
    this.home = home;
    // Goes through the setter, so a projection that differs is reported as a change of the camera.
    this.projection = projection;
    void this.rig.takePose(pose, false);
    this.view.changed();
  }

  goHome() {
    const { home, heading, glides } = this;
    return this.takeStep(() => (home ? this.rig.takePose(home, glides) : this.frame(heading, glides)));
  }

  setHome() {
    if (!this.isHomeLocked) this.home = this.rig.pose;
  }

  resetHome() {
    if (!this.isHomeLocked) this.home = undefined;
  }

  fit() {
    void this.takeStep(() => this.frame(undefined, this.glides));
  }

  undo() {
    // An open gesture becomes a step first, so that undo takes back this gesture and not the step
    // before it.
    this.endGesture();
    const pose = this.past.at(-1);
    if (pose === undefined) return;
    // The rig's pose must be read before it moves. With A and B in the past and the camera at C,
    // this leaves A in the past and C in the future, and the camera goes to B; `redo` reverses
    // that.
    this.setHistory(this.past.slice(0, -1), [this.rig.pose, ...this.future]);
    void this.follow(this.rig.takePose(pose, false));
  }

  redo() {
    // Ending an open gesture empties the future, so in that case there is nothing left to redo.
    this.endGesture();
    const [pose, ...later] = this.future;
    if (pose === undefined) return;
    this.setHistory([...this.past, this.rig.pose], later);
    void this.follow(this.rig.takePose(pose, false));
  }

  clearUndoRedo() {
    this.setHistory([], []);
  }

  enableOptimizedNavigation() {
    this.isOptimized = true;
  }

  disableOptimizedNavigation() {
    this.isOptimized = false;
  }

  enableFlyTo() {
    this.glides = true;
  }

  disableFlyTo() {
    this.glides = false;
  }

  stopFlyToMotion() {
    this.rig.stop();
  }

  /** What one finger or the left button does. All that follows until `endGesture` is one step of undo. */
  drag(dx: number, dy: number) {
    // A drawing is flat, so dragging shifts it instead of turning it.
    if (this.view.model.drawing) return this.move(dx, dy);
    const yaw = this.locks.includes('isYawAngleLocked') ? 0 : dx;
    const pitch = this.locks.includes('isPitchAngleLocked') ? 0 : dy;
    // When locks leave nothing of the movement, no gesture begins, and no empty step gets into the
    // history.
    if (yaw || pitch) this.steer(() => (this.isFlying ? this.rig.look(yaw, pitch) : this.rig.turn(yaw, pitch)));
  }

  move(dx: number, dy: number) {
    const rise = this.keepsHeight ? 0 : dy;
    if (!this.keepsCentre && (dx || rise)) this.steer(() => this.rig.move(dx, rise));
  }

  zoom(factor: number, about: Point) {
    const { bounds } = this.view.model;
    const { rig, keepsCentre, keepsHeight } = this;
    if (!bounds || factor === 1) return;
    // Zooming about a point shifts the centre as well. Under a lock of centre or height the rig
    // therefore gets no point.
    if (!this.isFlying) this.steer(() => rig.zoom(factor, keepsCentre || keepsHeight ? undefined : about));
    else if (!keepsCentre) this.steer(() => rig.fly(Math.log(factor) * FLYING_SHARE * diagonalOf(bounds), keepsHeight));
  }

  endGesture() {
    const before = this.poseBeforeGesture;
    if (before === undefined) return;
    this.poseBeforeGesture = undefined;
    // A new movement makes the undone ones unreachable, so the future is emptied.
    this.setHistory([...this.past, before], []);
    this.noteRest();
  }

  private get rig() {
    return this.view.stage.rig;
  }

  private get isFlying() {
    return this.view.flyNavigation?.isActive;
  }

  private get keepsCentre() {
    return this.locks.includes('isCenterLocked');
  }

  private get keepsHeight() {
    return this.locks.includes('isElevationLocked');
  }

  private steer(movement: () => void) {
    if (!this.view.model.bounds) return;
    if (this.poseBeforeGesture === undefined) {
      // A glide is halted before the pose is read, so undo returns to where the gesture took over.
      this.rig.stop();
      this.poseBeforeGesture = this.rig.pose;
    }
    movement();
    this.view.changed();
  }

  private async frame(heading: string | undefined, glides: boolean) {
    const { bounds } = this.view.model;
    if (bounds) await this.rig.frame(bounds, heading, glides);
  }

  private async takeStep(movement: () => Promise<void>) {
    if (!this.view.model.bounds) return;
    // The order gives two steps: after a gesture from A to B, `fit` leaves A and then B in the
    // past.
    this.endGesture();
    this.setHistory([...this.past, this.rig.pose], []);
    await this.follow(movement());
  }

  private async follow(glide: Promise<void>) {
    // Set before the view hears of the change, so that `isMoving` already holds when it looks.
    this.glide = glide;
    this.view.changed();
    await glide;
    // A later movement has begun meanwhile. It will clear the field and report the rest itself.
    if (this.glide !== glide) return;
    this.glide = undefined;
    this.noteRest();
  }

  private noteRest() {
    this.view.changed();
    this.view.report('onCameraChange');
  }

  private setHistory(past: string[], future: string[]) {
    // Read before the lists are replaced, since a report goes out only when a list turns from
    // empty to filled or back. A first step reports that undo is possible; a second one reports
    // nothing.
    const [couldUndo, couldRedo] = [this.past.length > 0, this.future.length > 0];
    this.past = past;
    this.future = future;
    if (couldUndo !== past.length > 0) this.view.report('onCanCameraUndo', !couldUndo);
    if (couldRedo !== future.length > 0) this.view.report('onCanCameraRedo', !couldRedo);
  }
}
