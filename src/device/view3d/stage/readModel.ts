import { Platform } from 'react-native';
import { Box3, InstancedMesh, Line, LineSegments, LoadingManager, Matrix4, Mesh, type Object3D } from 'three';
import { type GLTF, GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import { boundsAround } from '../state/space';
import { type ModelContent, ModelFault, type ModelSource, type Part, type Sheet } from '../state/Stage';
import type { Bounds } from '../types';
import { ZEM_ENUM } from '../values';
import { centreOf, cornersOf, placedFrom, type Shape } from './geometry';
import { requireRoom, sumOf } from './requireRoom';
import { withinRoom } from './withinRoom';

/** One mesh, or one set of lines, of a part. */
export interface Piece {
  partId: number;
  shape: Shape;
  /** Where it lies in a drawing. A level with a higher `order` covers the others. */
  level?: { sheet: string; name: string; order: number };
}

/** Squared, a farther place does not fit into the 32 bits with which a graphics card reckons. */
const FARTHEST = 1e18;
/** The stretches of a file may overlap, though they hardly ever do. */
const MOST_COPIES = 10;

export async function readModel(source: ModelSource, signal: AbortSignal) {
  const { type, matrix } = source;
  const file = await download(source, signal).catch((error: unknown) => {
    throw error instanceof ModelFault ? error : new ModelFault('unreachable');
  });
  const gltf = await createLoader(file.byteLength).parseAsync(file, '');
  for (const scene of gltf.scenes) {
    if (matrix) scene.applyMatrix4(new Matrix4().fromArray(matrix));
    scene.updateMatrixWorld();
  }

  const inventory = new Inventory();
  let sheets: Sheet[] = [];
  if (type === ZEM_ENUM.Target.EDGES) sheets = gltf.scenes.map((_, index) => readSheet(gltf, index, inventory));
  else inventory.add(gltf.scene);
  const { parts, pieces, triangles } = inventory;
  if (inventory.hasLosses && parts.length === 0) throw new Error('No part has a place that can be drawn');
  const bounds = boundsAround(parts.map((part) => part.bounds));
  const defaultSheet = sheets[gltf.scenes.indexOf(gltf.scene)]?.name;
  return { content: { parts, triangles, bounds, sheets, defaultSheet } satisfies ModelContent, pieces };
}

async function download({ url, token }: ModelSource, signal: AbortSignal) {
  // A browser keeps only what anybody may fetch, and asks each time whether it has changed.
  const access: RequestInit = token
    ? { headers: { Authorization: `Bearer ${token}` }, cache: 'no-store' }
    : { cache: 'no-cache' };
  const response = await fetch(url, { signal, ...access });
  if (!response.ok) throw new ModelFault('refused', response.status);
  return response.arrayBuffer();
}

function createLoader(fileSize: number) {
  // A model is one file. Were its references followed, it could send the device to any address.
  const manager = new LoadingManager().setURLModifier((url) => {
    if (/^(blob|data):/.test(url)) return url;
    throw new Error('The model refers to another file');
  });
  return new GLTFLoader(manager).register((parser) => {
    const { json } = parser;
    requireReadable(json, fileSize);
    requireRoom(json, fileSize);
    // Nothing moves here, and nothing changes its shape. A small file can name so many shapes that they take minutes.
    delete json.animations;
    for (const mesh of json.meshes ?? []) for (const primitive of mesh.primitives) delete primitive.targets;
    for (const node of json.nodes ?? []) {
      delete node.weights;
      // The loader makes objects for nodes and for the primitives of their meshes alike.
      node.extras = { ...node.extras, isNode: true };
    }
    // A part whose picture is missing has its plain colour. On a phone all have: the loader reads pictures by means that
    // only a browser has. Those for metal, bumps and the like are never drawn, and would take the room of the others.
    const assignTexture = parser.assignTexture.bind(parser);
    parser.assignTexture = async (material, name, ...texture) => {
      try {
        return Platform.OS === 'web' && name === 'map' ? await assignTexture(material, name, ...texture) : null;
      } catch {
        return null;
      }
    };
    parser.loadTextureImage = withinRoom(parser.loadTextureImage.bind(parser), fileSize);
    return { name: 'view3d' };
  });
}

function requireReadable(json: GLTF['parser']['json'], fileSize: number) {
  const { accessors = [], bufferViews = [], extensionsUsed = [], extensionsRequired = [] } = json;
  const extensions: string[] = [...extensionsRequired, ...extensionsUsed.filter((name: string) => /draco/.test(name))];
  if (extensions.some((name) => /draco|meshopt/.test(name))) throw new ModelFault('compressed');
  // The loader makes room for whatever an accessor claims that has no data, or some in another place, and copies each
  // stretch of the file as often as it is named.
  const claims: { count: number; bufferView?: number; sparse?: object }[] = accessors;
  const stretches: { byteOffset?: number; byteLength?: number }[] = bufferViews;
  const claimed = sumOf(claims, ({ count, bufferView, sparse }) => (bufferView === undefined || sparse ? count : 0));
  const copied = sumOf(stretches, ({ byteLength = 0 }) => byteLength);
  const fits = (size: number) => Number.isInteger(size) && size >= 0 && size <= fileSize;
  if (
    claimed > fileSize ||
    copied > MOST_COPIES * fileSize ||
    !claims.every(({ count }) => fits(count)) ||
    !stretches.every(({ byteOffset = 0, byteLength = 0 }) => fits(byteOffset) && fits(byteLength))
  )
    throw new Error('The model claims more than the file can hold');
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
  /** Something was passed over, since its place is no number or beyond all measure. */
  hasLosses = false;
  private readonly partIds = new Map<Object3D, number>();

  /** Takes in all that lies below this object, and gives the box around it. */
  add(root: Object3D, level?: Piece['level']) {
    const boxes: Bounds[] = [];
    root.traverse((object) => {
      if (!(object instanceof Mesh || object instanceof Line) || !object.geometry.attributes.position?.count) return;
      for (const shape of shapesOf(object as Shape)) {
        const bounds = boundsOf(shape);
        if (![...bounds.min, ...bounds.max].every((place) => Math.abs(place) < FARTHEST)) {
          this.hasLosses = true;
          continue;
        }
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
