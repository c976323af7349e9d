/*
 * Turns the view's state into pictures with three, and answers where things lie: which part is
 * under a point, and where a place or an axis falls on the surface. `load` reads a file and files
 * its graphic under the content it returns; each drawing looks the graphics of the open models up
 * again by that content. Until `drawOn` has made a painter, `requestFrame` drops what it is asked.
 * A frame first advances the rig, then brings the scene into line with the models, paints it, and
 * lets the overlay follow.
 */
import { type ExpoWebGLRenderingContext, GLView } from 'expo-gl';
import { PixelRatio, Platform } from 'react-native';
import { Raycaster, REVISION, Scene, Vector2, Vector3 } from 'three';
import { readBase64 } from '@/device/browser/readBase64';
import manifest from '../../../../package.json';
import type { OpenModel } from '../state/OpenModel';
import type { Axis, ModelContent, ModelSource, Picked, Point, Stage } from '../state/Stage';
import type { ViewState } from '../state/ViewState';
import type { Triple } from '../types';
import { type RenderingEffect, ZEM_ENUM } from '../values';
import { Cut } from './Cut';
import { centreOf } from './geometry';
import { ModelGraphic } from './ModelGraphic';
import { Painter } from './Painter';
import { readModel } from './readModel';
import { Rig } from './Rig';
import { Surroundings } from './Surroundings';

/** In pixels. */
export interface Photo {
  uri: string;
  width: number;
  height: number;
}

/** What lies over the surface. */
export interface Overlay {
  /** A frame has been drawn. */
  follow(): void;
  /** The photo with the marks on it, as a "data:" address. */
  flatten(photo: Photo): Promise<string>;
}

/** A content that one view leaves to the next brings its graphic along. */
const graphics = new WeakMap<ModelContent, ModelGraphic>();

/** How many points from a corner its shade reaches. */
const OCCLUSION_REACH = 24;

/** Draws what the view's state says with three, and only when that has changed. */
export class ThreeStage implements Stage {
  readonly rig: Rig;
  /**
   * An arrow function in a field keeps its `this` when it is handed on alone. Null takes the
   * overlay away.
   */
  readonly setOverlay = (overlay: Overlay | null) => void (this.overlay = overlay);
  private overlay: Overlay | null = null;
  private readonly scene = new Scene();
  private readonly surroundings = new Surroundings(this.scene);
  /** Those that may hold memory on the graphics card. */
  private inScene: ModelGraphic[] = [];
  private painter?: Painter;
  /**
   * The handle of the frame that is waited for, undefined when there is none.
   */
  private frame?: number;

  constructor(private readonly view: ViewState) {
    this.rig = new Rig(view);
  }

  /** Models and camera stay when one surface takes the place of another. */
  drawOn(gl: ExpoWebGLRenderingContext) {
    this.painter?.dispose();
    this.painter = new Painter(gl, this.scene);
    this.view.gainSurface();
  }

  dispose() {
    // A frame still waiting would otherwise run after the graphics and the painter are gone.
    if (this.frame !== undefined) cancelAnimationFrame(this.frame);
    this.rig.stop();
    for (const graphic of this.inScene) graphic.dispose();
    this.surroundings.dispose();
    this.painter?.dispose();
    this.painter = this.frame = undefined;
  }

  requestFrame() {
    if (!this.painter) return;
    // Many requests before the next frame come to one drawing, since a handle already there is
    // kept.
    this.frame ??= requestAnimationFrame(() => {
      // Cleared before anything else: with the old handle still in place, the request on the next
      // line would do nothing, and a movement would halt after one frame.
      this.frame = undefined;
      if (this.rig.advance()) this.requestFrame();
      this.draw();
    });
  }

  async load(source: ModelSource, signal: AbortSignal) {
    const { content, pieces } = await readModel(source, signal);
    graphics.set(content, new ModelGraphic(pieces, centreOf(content.bounds)));
    return content;
  }

  pick({ x, y }: Point): Picked | undefined {
    const { view, rig } = this;
    const cut = new Cut(view.clipPlanes);
    const ray = new Raycaster();
    // From points, counted from the top left, to three's range of -1 to 1 with y upwards. On a
    // view of 400 by 200, the point (100, 50) becomes (-0.5, 0.5).
    ray.setFromCamera(new Vector2((2 * x) / view.viewWidth - 1, 1 - (2 * y) / view.viewHeight), rig.eye);
    // Lines have no thickness to hit, so a ray may pass beside them. The radius is in points and
    // three wants lengths of the scene: 10 points at 0.02 metres each allow 0.2.
    ray.params.Line.threshold = view.model.locateRadius * rig.metresPerPoint;
    const [nearest] = view.model.visible
      .flatMap((model) => {
        const meeting = this.graphicOf(model).meet(ray, model, { cut, isIsolating: this.isIsolating });
        // A model that the ray misses adds nothing to the list. If all are missed, `nearest` is
        // undefined, and so is the result.
        return meeting ? [{ ...meeting, model }] : [];
      })
      .sort((one, other) => one.distance - other.distance);
    return (
      nearest && { modelId: nearest.model.source.id, partId: nearest.piece.partId, place: nearest.point.toArray() }
    );
  }

  project(place: Triple) {
    const { eye } = this.rig;
    const seen = new Vector3(...place).applyMatrix4(eye.matrixWorldInverse);
    // The eye looks along negative z. A place beside or behind it would be mirrored by the
    // projection and seem to lie in the picture.
    if (seen.z >= 0) return undefined;
    const { x, y } = seen.applyMatrix4(eye.projectionMatrix);
    // The way back from `pick`: on a view of 400 by 200, (-0.5, 0.5) gives (100, 50). A place
    // outside the picture still gets a point, beyond the view's edges.
    return { x: ((1 + x) * this.view.viewWidth) / 2, y: ((1 - y) * this.view.viewHeight) / 2 };
  }

  directionOf(axis: Axis) {
    // The direction has length 1 in space, so what is left in x and y shrinks as the axis turns
    // towards the eye, down to nothing when it points straight at it. The sign of y changes
    // because points count downwards.
    const { x, y } = new Vector3().setComponent(axis, 1).transformDirection(this.rig.eye.matrixWorldInverse);
    return { x, y: -y };
  }

  async takePicture() {
    const { painter, overlay } = this;
    if (!painter || !overlay) throw new Error('The view is not shown');
    // A browser empties the surface once it has shown it.
    this.draw();
    // Nothing may be awaited between the drawing and this call, or the surface could be empty by
    // then.
    const { uri, width, height } = await GLView.takeSnapshotAsync(painter.gl, { format: 'png' });
    if (!uri) throw new Error('The surface gave no picture');
    const address = typeof uri === 'string' ? uri : `data:image/png;base64,${await readBase64(uri)}`;
    const picture = await overlay.flatten({ uri: address, width, height });
    // Drops the head of the address up to its comma. Without a comma, `indexOf` gives -1 and the
    // whole text is returned.
    return picture.slice(picture.indexOf(',') + 1);
  }

  describe() {
    const gl = this.painter?.gl;
    // Without a surface both values are empty texts.
    const parameter = (name: 'RENDERER' | 'VERSION') => String(gl?.getParameter(gl[name]) ?? '');
    return {
      product: { 'App Version': manifest.version, 'three.js Version': REVISION },
      system: {
        System: Platform.OS === 'web' ? navigator.userAgent : `${Platform.OS} ${Platform.Version}`,
        Graphics: parameter('RENDERER'),
        'Graphics Version': parameter('VERSION'),
      },
    };
  }

  private get isIsolating() {
    return !!this.view.isolate?.isRunning;
  }

  private graphicOf({ content }: OpenModel) {
    return graphics.get(content)!;
  }

  private draw() {
    const { view, rig, painter, isIsolating } = this;
    if (!painter || !view.viewHeight) return;
    const { model, camera } = view;
    const { eye } = rig;
    const { ANTI_ALIAS, AMBIENT_OCCLUSION, OUTLINE } = ZEM_ENUM.RenderingEffects;
    // With optimized navigation these effects rest while the camera moves, and `isMoving` must
    // have ended before a frame shows them again. Transparency does not go through here, so it
    // stays during a movement.
    const has = (effect: RenderingEffect) => model.looks.has(effect) && !(camera.isOptimized && camera.isMoving);
    const cut = new Cut(view.clipPlanes);
    const hasGlass = model.looks.has(ZEM_ENUM.Preferences.TRANSPARENCY);

    this.castModels();
    for (const each of model.visible)
      this.graphicOf(each).follow(each, { cut, isIsolating, hasGlass, hasOutline: has(OUTLINE) });
    this.surroundings.follow(view.backgroundManager, eye);
    // Faint parts would shade the isolated ones as if they were solid, and a drawing has no corners.
    const isOccluded = has(AMBIENT_OCCLUSION) && !isIsolating && !model.drawing;
    // The size is in whole pixels: 333 points at a ratio of 2.625 give 874. The reach is turned
    // from points into metres, so that shades keep their width on the screen at any zoom: at 0.01
    // metres for a point it is 0.24.
    painter.paint({
      eye,
      cut,
      size: new Vector2(view.viewWidth, view.viewHeight).multiplyScalar(PixelRatio.get()).floor(),
      isSmoothed: has(ANTI_ALIAS),
      occlusionReach: isOccluded ? OCCLUSION_REACH * rig.metresPerPoint : undefined,
    });
    this.overlay?.follow();
  }

  /** Puts the open models into the scene, and frees what was closed or replaced. */
  private castModels() {
    const { all, visible } = this.view.model;
    const open = all.map((model) => this.graphicOf(model));
    // Graphics are compared, not models, so a content that goes on in another open model keeps its
    // graphic. This needs the list of the last frame, which is why `inScene` is replaced at the
    // end.
    for (const graphic of this.inScene) if (!open.includes(graphic)) graphic.dispose();
    for (const graphic of open) if (!this.inScene.includes(graphic)) this.scene.add(graphic.root);
    // A hidden model stays in the scene and keeps its graphic, so showing it again needs no new
    // loading.
    for (const model of all) this.graphicOf(model).root.visible = visible.includes(model);
    this.inScene = open;
  }
}
