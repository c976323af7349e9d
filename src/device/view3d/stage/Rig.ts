import CameraControls from 'camera-controls';
import {
  Box3,
  Matrix4,
  OrthographicCamera,
  PerspectiveCamera,
  Quaternion,
  Raycaster,
  Sphere,
  Spherical,
  Vector2,
  Vector3,
  Vector4,
} from 'three';
import { diagonalOf } from '../state/space';
import type { CameraRig, Point } from '../state/Stage';
import type { ViewState } from '../state/ViewState';
import type { Bounds } from '../types';
import { centreOf } from './geometry';

CameraControls.install({
  THREE: { Box3, Matrix4, Quaternion, Raycaster, Sphere, Spherical, Vector2, Vector3, Vector4 },
});

export type Eye = PerspectiveCamera | OrthographicCamera;

const FIELD_OF_VIEW = 40;
const SLOPE = Math.tan((FIELD_OF_VIEW / 2 / 180) * Math.PI);
/** Radians for each point that a finger moves. */
const TURN_RATE = 0.008;
const LOOK_RATE = 0.002;
const GLIDE_MILLIS = 700;
/** Room around a drawing, as a share of its size. */
const MARGIN = 0.15;

const QUARTER = Math.PI / 2;
const isometric: [number, number] = [QUARTER / 2, Math.atan(Math.SQRT2)];
/** Around the upright axis from the front, and down from the top. */
const headings = new Map<string, [azimuth: number, polar: number]>([
  ['top', [0, 0]],
  ['bottom', [0, Math.PI]],
  ['front', [0, QUARTER]],
  ['back', [Math.PI, QUARTER]],
  ['left', [-QUARTER, QUARTER]],
  ['right', [QUARTER, QUARTER]],
]);

/** How the camera stands, and for which shape of view somebody has put it there. */
interface Pose {
  stand: string;
  aspect: number;
  /** It shows the whole model, and nobody has moved it since. */
  isFramed: boolean;
}

/**
 * The controls always move a perspective camera. The orthographic one follows from it and shows what is looked at in
 * the same size, so a pose holds for both.
 */
export class Rig implements CameraRig {
  private readonly perspective = new PerspectiveCamera(FIELD_OF_VIEW);
  private readonly orthographic = new OrthographicCamera();
  private readonly controls: CameraControls;
  private isFramed = false;
  /** The pose that was taken last, until somebody moves the camera. A view of another shape may show it from farther off. */
  private taken?: string;
  private glide?: { endsAt: number; advancedAt: number; arrive: () => void };

  constructor(private readonly view: ViewState) {
    this.perspective.position.z = 1;
    this.controls = new CameraControls(this.perspective);
    this.controls.smoothTime = 0.15;
  }

  get pose() {
    const { controls, aspect, isFramed } = this;
    return this.taken ?? JSON.stringify({ stand: controls.toJSON(), aspect, isFramed } satisfies Pose);
  }

  get metresPerPoint() {
    return (2 * SLOPE * this.controls.distance) / (this.view.viewHeight || 1);
  }

  /** The camera to draw with. It sees as deep as the models reach and no deeper, which keeps close faces apart. */
  get eye(): Eye {
    const { perspective, orthographic, controls, view } = this;
    const { centre, radius } = sphereAround(view.model.bounds);
    const direction = perspective.getWorldDirection(new Vector3());
    const depth = centre.sub(perspective.position).dot(direction);
    // Without perspective, flying on would show no change.
    if (view.camera.projection === 'perspective' || view.flyNavigation?.isActive) {
      const near = Math.max(depth - radius, Math.min(controls.distance, radius) / 100);
      return withLens(perspective, { aspect: this.aspect, near, far: Math.max(depth + radius, 2 * near) });
    }
    const top = SLOPE * controls.distance;
    const right = top * this.aspect;
    orthographic.quaternion.copy(perspective.quaternion);
    orthographic.position.copy(perspective.position).addScaledVector(direction, depth - radius);
    return withLens(orthographic, { top, bottom: -top, right, left: -right, near: 0, far: 2 * radius });
  }

  takePose(pose: string, glides: boolean) {
    const { stand, aspect, isFramed } = JSON.parse(pose) as Pose;
    const { bounds } = this.view.model;
    this.stop();
    this.controls.fromJSON(stand, glides);
    if (isFramed && bounds && aspect !== this.aspect) return this.frame(bounds, undefined, glides);
    if (aspect > this.aspect) void this.controls.dollyTo(this.distanceToKeep(aspect), glides);
    this.isFramed = isFramed;
    this.taken = pose;
    return this.travel(glides);
  }

  frame(bounds: Bounds, heading: string | undefined, glides: boolean) {
    const { controls } = this;
    const { min, max } = bounds;
    const { centre, radius } = sphereAround(bounds);
    const isDrawing = !!this.view.model.drawing;
    this.stop();
    this.perspective.aspect = this.aspect;
    const distance = isDrawing
      ? controls.getDistanceToFitBox(max[0] - min[0], max[2] - min[2], 0) * (1 + MARGIN)
      : controls.getDistanceToFitSphere(radius);
    controls.minDistance = radius / 200;
    controls.maxDistance = Math.max(radius, distance) * 8;
    if (heading !== undefined)
      void controls.rotateTo(...(headings.get(isDrawing ? 'top' : heading) ?? isometric), glides);
    void controls.moveTo(centre.x, centre.y, centre.z, glides);
    void controls.dollyTo(distance, glides);
    this.taken = undefined;
    this.isFramed = true;
    return this.travel(glides);
  }

  /** Takes a glide on to where it should be by now, and tells whether there is more of it. */
  advance() {
    const { glide, controls } = this;
    if (!glide) return false;
    const now = Date.now();
    if (now >= glide.endsAt) controls.stop();
    controls.update(Math.max(now - glide.advancedAt, 1) / 1000);
    glide.advancedAt = now;
    if (now >= glide.endsAt) this.arrive();
    return !!this.glide;
  }

  stop() {
    if (!this.glide) return;
    this.standAt(this.perspective.position, this.controls.getTarget(new Vector3(), false));
    this.arrive();
  }

  turn(dx: number, dy: number) {
    void this.controls.rotate(-dx * TURN_RATE, -dy * TURN_RATE);
    this.noteMove();
  }

  look(dx: number, dy: number) {
    const { controls } = this;
    const { distance } = controls;
    const eye = this.perspective.position.clone();
    this.standAt(eye, this.ahead(eye, controls.minDistance));
    void controls.rotate(dx * LOOK_RATE, dy * LOOK_RATE);
    this.noteMove();
    this.standAt(eye, this.ahead(eye, distance));
  }

  move(dx: number, dy: number) {
    void this.controls.truck(-dx * this.metresPerPoint, -dy * this.metresPerPoint);
    this.noteMove();
  }

  zoom(factor: number, about?: Point) {
    const { controls, view } = this;
    const before = controls.distance;
    void controls.dollyTo(before / factor);
    this.noteMove();
    const growth = before / controls.distance - 1;
    if (about) this.move((view.viewWidth / 2 - about.x) * growth, (view.viewHeight / 2 - about.y) * growth);
  }

  fly(metres: number, keepsHeight: boolean) {
    const { controls } = this;
    const { position } = this.perspective;
    const eye = this.ahead(position, metres);
    if (keepsHeight) eye.y = position.y;
    // What is looked at stays where it is while it lies well ahead: afterwards the model is turned around it.
    const distance = Math.max(controls.distance - metres, sphereAround(this.view.model.bounds).radius / 4);
    this.standAt(eye, this.ahead(eye, Math.min(distance, controls.maxDistance)));
  }

  private get aspect() {
    return this.view.viewWidth / this.view.viewHeight || 1;
  }

  private ahead(from: Vector3, metres: number) {
    return this.perspective.getWorldDirection(new Vector3()).multiplyScalar(metres).add(from);
  }

  private standAt(eye: Vector3, target: Vector3) {
    void this.controls.setLookAt(...eye.toArray(), ...target.toArray());
    this.noteMove();
  }

  private noteMove() {
    this.controls.update(0);
    this.taken = undefined;
    this.isFramed = false;
  }

  /** From where all shows that a wider view has shown. Beyond the whole model there is no more of it. */
  private distanceToKeep(widerAspect: number) {
    const { controls, perspective, aspect } = this;
    const { centre, radius } = sphereAround(this.view.model.bounds);
    const target = controls.getTarget(new Vector3());
    const distance = controls.getPosition(new Vector3()).distanceTo(target);
    perspective.aspect = aspect;
    const ofWhole = controls.getDistanceToFitSphere(radius + centre.distanceTo(target));
    return Math.max(distance, Math.min((distance * widerAspect) / aspect, ofWhole));
  }

  private async travel(glides: boolean) {
    // The short way round, however often the model was turned.
    this.controls.normalizeRotations();
    if (!glides) return void this.controls.update(0);
    const now = Date.now();
    await new Promise<void>((arrive) => (this.glide = { endsAt: now + GLIDE_MILLIS, advancedAt: now, arrive }));
  }

  private arrive() {
    this.glide?.arrive();
    this.glide = undefined;
  }
}

/** A little more than the box needs, and never a point. */
function sphereAround(bounds?: Bounds) {
  return { centre: centreOf(bounds), radius: (bounds && diagonalOf(bounds) * 0.51) || 1 };
}

function withLens<Camera extends Eye>(camera: Camera, lens: Partial<Camera>) {
  Object.assign(camera, lens).updateProjectionMatrix();
  camera.updateMatrixWorld();
  return camera;
}
