import {
  DoubleSide,
  EdgesGeometry,
  Group,
  LineBasicMaterial,
  LineSegments,
  type Material,
  Mesh,
  MeshBasicMaterial,
  MeshLambertMaterial,
  type Raycaster,
  type Vector3,
} from 'three';
import type { OpenModel } from '../state/OpenModel';
import type { Cut } from './Cut';
import { merge, type Shape } from './geometry';
import type { Piece } from './readModel';

const SELECTED = '#02adff';
/** Two faces have an outline between them if they meet at more degrees than this. */
const CREASE = 35;

/** What is drawn with one call: the pieces of one material, and in a drawing of one level. */
interface Batch {
  object: Mesh | LineSegments;
  paint: Material;
  level: Piece['level'];
  outline?: LineSegments;
}

/** The batches of some parts, and the list of ids that they were made for. */
interface Excerpt {
  ids: number[];
  batches: Batch[];
}

interface Looks {
  cut: Cut;
  isIsolating: boolean;
  hasOutline: boolean;
  hasGlass: boolean;
}

/** One model as three draws it. Selected and isolated parts are drawn once more, over the whole. */
export class ModelGraphic {
  readonly root = new Group();
  private readonly paints = new Map<Shape['material'], Material>();
  private readonly marks = createMarks();
  private readonly whole: Batch[];
  private selected: Excerpt = { ids: [], batches: [] };
  private isolated: Excerpt = { ids: [], batches: [] };

  constructor(
    private readonly pieces: Piece[],
    origin: Vector3,
  ) {
    this.root.position.copy(origin);
    // A cut lays insides open, which a ray must find too.
    for (const { shape } of pieces) shape.material.side = DoubleSide;
    this.whole = this.batch(pieces, (piece) => this.paintOf(piece));
  }

  /** Makes the objects say what the state says. Only a new selection or isolation, or the first outline, builds any. */
  follow(model: OpenModel, { cut, isIsolating, hasOutline, hasGlass }: Looks) {
    const { marks } = this;
    this.isolated = this.excerpt(this.isolated, model.isolated, (piece) => this.paintOf(piece));
    this.selected = this.excerpt(this.selected, model.selected, (piece) => this.selectionPaintOf(piece));

    for (const batch of this.batches) batch.object.visible = isShown(batch, model);
    for (const batch of this.whole) {
      const faint = batch.object instanceof Mesh ? marks.faint : marks.faintLine;
      batch.object.material = isIsolating ? faint : batch.paint;
      this.outline(batch, hasOutline && !isIsolating);
    }
    for (const batch of this.isolated.batches) this.outline(batch, hasOutline);
    for (const [original, paint] of this.paints) {
      const transparent = original.transparent && hasGlass;
      if (transparent !== paint.transparent)
        Object.assign(paint, { transparent, depthWrite: !transparent, needsUpdate: true });
    }
    for (const material of this.materials) cut.applyTo(material);
  }

  /** Where the ray meets a part that can be tapped: the face in front, or of the lines before that the closest. */
  meet(caster: Raycaster, model: OpenModel, { cut, isIsolating }: Pick<Looks, 'cut' | 'isIsolating'>) {
    const isolated = new Set(model.isolated);
    const meetings: { piece: Piece; point: Vector3; distance: number }[] = [];
    for (const piece of this.pieces) {
      if (!isShown(piece, model) || (isIsolating && !isolated.has(piece.partId))) continue;
      for (const { point, distance } of caster.intersectObject(piece.shape, false))
        if (cut.leaves(point)) meetings.push({ piece, point, distance });
    }
    meetings.sort((one, other) => orderOf(other.piece) - orderOf(one.piece) || one.distance - other.distance);
    const face = meetings.find(({ piece }) => piece.shape instanceof Mesh);
    const lines = face ? meetings.slice(0, meetings.indexOf(face)) : meetings;
    const { ray } = caster;
    return lines.sort((one, other) => ray.distanceToPoint(one.point) - ray.distanceToPoint(other.point))[0] ?? face;
  }

  /** Gives back the memory of the graphics card. The graphic can be drawn again, also on another surface. */
  dispose() {
    this.root.removeFromParent();
    this.batches.forEach(disposeBatch);
    for (const material of this.materials) material.dispose();
    for (const original of this.paints.keys()) original.map?.dispose();
  }

  private get batches() {
    return [...this.whole, ...this.isolated.batches, ...this.selected.batches];
  }

  private get materials() {
    return [...this.paints.values(), ...Object.values(this.marks)];
  }

  private excerpt(before: Excerpt, ids: number[], paintOf: (piece: Piece) => Material): Excerpt {
    if (ids === before.ids) return before;
    for (const batch of before.batches) {
      batch.object.removeFromParent();
      disposeBatch(batch);
    }
    const wanted = new Set(ids);
    const pieces = this.pieces.filter(({ partId }) => wanted.has(partId));
    return { ids, batches: this.batch(pieces, paintOf, OVER_THE_WHOLE) };
  }

  private batch(pieces: Piece[], paintOf: (piece: Piece) => Material, lift = 0) {
    const groups = new Map<string, Piece[]>();
    for (const piece of pieces) {
      const key = `${paintOf(piece).uuid} ${piece.level?.order} ${piece.level?.sheet}`;
      if (!groups.get(key)?.push(piece)) groups.set(key, [piece]);
    }
    return [...groups.values()].map((group): Batch => {
      const [first] = group as [Piece];
      const paint = paintOf(first);
      const geometry = merge(
        group.map(({ shape }) => shape),
        this.root.position,
        paint,
      );
      const object = first.shape instanceof Mesh ? new Mesh(geometry, paint) : new LineSegments(geometry, paint);
      object.renderOrder = orderOf(first) + lift;
      this.root.add(object);
      return { object, paint, level: first.level };
    });
  }

  private outline(batch: Batch, isOn: boolean) {
    if (isOn && !batch.outline && !batch.level && batch.object instanceof Mesh) {
      batch.outline = new LineSegments(new EdgesGeometry(batch.object.geometry, CREASE), this.marks.outline);
      batch.object.add(batch.outline);
    }
    if (batch.outline) batch.outline.visible = isOn;
  }

  private paintOf(piece: Piece) {
    const { material } = piece.shape;
    if (!this.paints.has(material)) this.paints.set(material, createPaint(piece));
    return this.paints.get(material)!;
  }

  private selectionPaintOf({ shape, level }: Piece) {
    const { marks } = this;
    if (level) return shape instanceof Mesh ? marks.selectedFlat : marks.selectedFlatLine;
    return shape instanceof Mesh ? marks.selected : marks.selectedLine;
  }
}

const isShown = ({ level }: { level?: Piece['level'] }, model: OpenModel) =>
  !level || (level.sheet === model.activeSheet && model.isLevelVisible(level.name));

/** All of a drawing lies in one plane, so what covers what is a matter of order: level by level, lines over areas. */
const orderOf = ({ level, shape }: Piece) => (level ? 2 * level.order + (shape instanceof Mesh ? 0 : 1) : 0);
const OVER_THE_WHOLE = 0.5;
const flat = { depthTest: false, side: DoubleSide };

/** Of faces in one place the one with the fewest steps shows, and a line before them all. */
const steppedBack = (steps: number) => ({
  side: DoubleSide,
  polygonOffset: true,
  polygonOffsetFactor: 1,
  polygonOffsetUnits: 4 * steps,
});

/** Matt, whatever the file says: metal needs surroundings to mirror, and is black without them. */
function createPaint({ shape, level }: Piece): Material {
  const { color, opacity, vertexColors, map, alphaTest, flatShading } = shape.material;
  const shared = { color, opacity, vertexColors };
  if (!(shape instanceof Mesh)) return new LineBasicMaterial({ ...shared, ...(level && flat) });
  if (level) return new MeshBasicMaterial({ ...shared, map, alphaTest, ...flat });
  return new MeshLambertMaterial({ ...shared, map, alphaTest, flatShading: !!flatShading, ...steppedBack(2) });
}

function createMarks() {
  const faint = { color: '#808080', opacity: 0.08, transparent: true, depthWrite: false };
  return {
    selected: new MeshLambertMaterial({ color: SELECTED, ...steppedBack(1) }),
    selectedLine: new LineBasicMaterial({ color: SELECTED }),
    selectedFlat: new MeshBasicMaterial({ color: SELECTED, ...flat }),
    selectedFlatLine: new LineBasicMaterial({ color: SELECTED, ...flat }),
    faint: new MeshLambertMaterial({ ...faint, ...steppedBack(3), forceSinglePass: true }),
    faintLine: new LineBasicMaterial(faint),
    outline: new LineBasicMaterial({ color: '#202020' }),
  };
}

function disposeBatch({ object, outline }: Batch) {
  object.geometry.dispose();
  outline?.geometry.dispose();
}
