import { Platform } from 'react-native';
import { Box3, InstancedMesh, Line, LineSegments, LoadingManager, Matrix4, Mesh, type Object3D } from 'three';
import { type GLTF, GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import { boundsAround, diagonalOf } from '../state/space';
import { type ModelContent, ModelRefused, type ModelSource, type Part, type Sheet } from '../state/Stage';
import type { Bounds } from '../types';
import { ZEM_ENUM } from '../values';
import { centreOf, cornersOf, placedFrom, type Shape } from './geometry';

/** One mesh, or one set of lines, of a part. */
export interface Piece {
  partId: number;
  shape: Shape;
  /** Where it lies in a drawing. A level with a higher `order` covers the others. */
  level?: { sheet: string; name: string; order: number };
}

export async function readModel({ url, token, type, matrix }: ModelSource, signal: AbortSignal) {
  const response = await fetch(url, { signal, headers: token ? { Authorization: `Bearer ${token}` } : {} });
  if (!response.ok) throw new ModelRefused(response.status);
  const gltf = await createLoader().parseAsync(await response.arrayBuffer(), '');
  for (const scene of gltf.scenes) {
    if (matrix) scene.applyMatrix4(new Matrix4().fromArray(matrix));
    scene.updateMatrixWorld();
  }

  const inventory = new Inventory();
  let sheets: Sheet[] = [];
  if (type === ZEM_ENUM.Target.EDGES) sheets = gltf.scenes.map((_, index) => readSheet(gltf, index, inventory));
  else inventory.add(gltf.scene);
  const { parts, pieces, triangles } = inventory;
  const bounds = boundsAround(parts.map((part) => part.bounds));
  if (bounds && !Number.isFinite(Math.fround(diagonalOf(bounds))))
    throw new Error('The model has no size that can be drawn');
  const defaultSheet = sheets[gltf.scenes.indexOf(gltf.scene)]?.name;
  return { content: { parts, triangles, bounds, sheets, defaultSheet } satisfies ModelContent, pieces };
}

function createLoader() {
  // A model is one file. Were its references followed, it could send the device to any address.
  const manager = new LoadingManager().setURLModifier((url) => {
    if (/^(blob|data):/.test(url)) return url;
    throw new Error('The model refers to another file');
  });
  return new GLTFLoader(manager).register(({ json }) => ({
    name: 'view3d',
    // The loader makes objects for nodes and for the primitives of their meshes alike.
    beforeRoot() {
      for (const node of json.nodes ?? []) node.extras = { ...node.extras, isNode: true };
      return null;
    },
    // The loader reads pictures by means that only a browser has. It takes "none" for an answer, though not its types.
    loadTexture: () => (Platform.OS === 'web' ? null : (Promise.resolve(null) as Promise<never>)),
  }));
}

/** The loader changes names ("Sheet 1" becomes "Sheet_1"), so they are read where it leaves them alone. */
function readSheet({ scenes, parser }: GLTF, index: number, inventory: Inventory): Sheet {
  const sheet: string = parser.json.scenes[index].name || `Sheet ${index + 1}`;
  const levels = scenes[index]!.children.map((node, order) => {
    const name: string = node.userData.name || `Layer ${order + 1}`;
    return { name, bounds: inventory.add(node, { sheet, name, order }) };
  });
  return {
    name: sheet,
    levels: levels.map(({ name }) => name),
    bounds: boundsAround(levels.map(({ bounds }) => bounds)),
  };
}

class Inventory {
  readonly parts: Part[] = [];
  readonly pieces: Piece[] = [];
  triangles = 0;
  private readonly partIds = new Map<Object3D, number>();

  /** Takes in all that lies below this object, and gives the box around it. */
  add(root: Object3D, level?: Piece['level']) {
    const boxes: Bounds[] = [];
    root.traverse((object) => {
      if (!(object instanceof Mesh || object instanceof Line) || !object.geometry.attributes.position?.count) return;
      for (const shape of shapesOf(object as Shape)) {
        const bounds = boundsOf(shape);
        if (shape instanceof Mesh) this.triangles += cornersOf(shape.geometry) / 3;
        this.pieces.push({ partId: this.addToPart(partNodeOf(object), bounds), shape, level });
        boxes.push(bounds);
      }
    });
    return boundsAround(boxes);
  }

  private addToPart(node: Object3D, bounds: Bounds) {
    const { moniker, oidPath, name } = node.userData;
    const id =
      this.partIds.get(node) ??
      this.parts.push({ moniker: String(moniker ?? name ?? ''), oidPath: String(oidPath ?? ''), bounds });
    const part = this.parts[id - 1]!;
    part.bounds = boundsAround([part.bounds, bounds])!;
    this.partIds.set(node, id);
    return id;
  }
}

function shapesOf(object: Shape): Shape[] {
  if (object instanceof Line) return [unscaled(object)];
  if (!(object instanceof InstancedMesh)) return [object];
  // A file may hold a bolt once, with a list of the places where it stands.
  return Array.from({ length: object.count }, (_, index) => {
    const copy = new Mesh(object.geometry, object.material);
    object.getMatrixAt(index, copy.matrixWorld);
    copy.matrixWorld.premultiply(object.matrixWorld);
    return copy;
  });
}

/** A ray's reach beside a line is wrong under a scale that differs by axis, so lines lose theirs. */
function unscaled(line: Shape): Shape {
  const origin = centreOf(boundsOf(line));
  const segments = new LineSegments(placedFrom(origin, line), line.material);
  segments.position.copy(origin);
  segments.updateMatrixWorld();
  return segments;
}

function partNodeOf(object: Object3D) {
  const nodes: Object3D[] = [];
  for (let above: Object3D | null = object; above; above = above.parent) if (above.userData.isNode) nodes.push(above);
  return nodes.find(({ userData }) => (userData.moniker ?? userData.oidPath) !== undefined) ?? nodes[0] ?? object;
}

function boundsOf({ geometry, matrixWorld }: Shape): Bounds {
  if (!geometry.boundingBox) geometry.computeBoundingBox();
  const { min, max } = new Box3().copy(geometry.boundingBox!).applyMatrix4(matrixWorld);
  return { min: min.toArray(), max: max.toArray() };
}
