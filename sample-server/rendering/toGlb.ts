import type { Document, Material, Mesh, Node } from '@gltf-transform/core';

export type Triple = [x: number, y: number, z: number];

/** Each fills the cube of one metre around the origin. "plate" and "frame" lie flat, and a "frame" is lines. */
export type Form = 'box' | 'cylinderX' | 'cylinderY' | 'cylinderZ' | 'plate' | 'frame';

export interface Shape {
  form: Form;
  /** "#rrggbb", or "#rrggbbaa" for glass. */
  color: string;
  at: Triple;
  size: Triple;
}

export interface Part {
  moniker: string;
  name: string;
  shapes: Shape[];
}

export interface Scene {
  name: string;
  /** In a drawing these are its levels. */
  groups: { name: string; parts: Part[] }[];
}

export async function toGlb(scenes: Scene[]) {
  // Only when a model is asked for: Jest cannot load this package, and most tests have no use for it.
  const { Document, NodeIO } = await import('@gltf-transform/core');
  const document = new Document();
  const nodeOf = createNodeMaker(document);
  for (const { name, groups } of scenes) {
    const scene = document.createScene(name);
    for (const group of groups) {
      const node = document.createNode(group.name);
      for (const part of group.parts) node.addChild(nodeOf(part));
      scene.addChild(node);
    }
  }
  const root = document.getRoot();
  root.setDefaultScene(root.listScenes()[0] ?? null);
  return new Uint8Array(await new NodeIO().writeBinary(document));
}

/** Shapes of one form and colour share a mesh, as the parts of a real plant do. */
function createNodeMaker(document: Document) {
  const buffer = document.createBuffer();
  const vectors = (values: Triple[]) =>
    document.createAccessor('', buffer).setType('VEC3').setArray(new Float32Array(values.flat()));
  const materials = new Map<string, Material>();
  const meshes = new Map<string, Mesh>();

  function materialOf(color: string) {
    const [r = 0, g = 0, b = 0, alpha = 1] = color.match(/\w\w/g)!.map((pair) => parseInt(pair, 16) / 255);
    return document
      .createMaterial(color)
      .setBaseColorFactor([r ** GAMMA, g ** GAMMA, b ** GAMMA, alpha])
      .setMetallicFactor(0)
      .setAlphaMode(alpha < 1 ? 'BLEND' : 'OPAQUE');
  }

  function meshOf({ form, color }: Shape) {
    const { places, normals } = corners[form];
    const primitive = document.createPrimitive().setAttribute('POSITION', vectors(places));
    primitive.setMaterial(kept(materials, color, () => materialOf(color)));
    if (normals) primitive.setAttribute('NORMAL', vectors(normals));
    else primitive.setMode(LINE_LOOP);
    return document.createMesh().addPrimitive(primitive);
  }

  return ({ moniker, name, shapes }: Part): Node => {
    const node = document.createNode(name).setExtras({ moniker, oidPath: `${moniker}|body` });
    for (const shape of shapes) {
      const mesh = kept(meshes, shape.form + shape.color, () => meshOf(shape));
      node.addChild(document.createNode().setMesh(mesh).setTranslation(shape.at).setScale(shape.size));
    }
    return node;
  };
}

const GAMMA = 2.2;
const LINE_LOOP = 2;

function kept<Value>(values: Map<string, Value>, key: string, create: () => Value) {
  if (!values.has(key)) values.set(key, create());
  return values.get(key)!;
}

/** The triangles of a prism along an axis. With four sides it is the cube, with many a smooth cylinder. */
function prism(axis: number, sides: number) {
  const isRound = sides > 4;
  const radius = isRound ? 0.5 : Math.SQRT1_2;
  const at = (along: number, side: number, reach: number) => {
    const angle = ((side + 0.5) / sides) * 2 * Math.PI;
    const values = [along, reach * Math.cos(angle), reach * Math.sin(angle)];
    return [0, 1, 2].map((each) => values[(each - axis + 3) % 3]) as Triple;
  };
  const all = Array.from({ length: sides }, (_, side) => {
    const wall = (along: number, step: number) => ({
      place: at(along, side + step, radius),
      normal: at(0, side + (isRound ? step : 0.5), 1),
    });
    const lid = (along: number, step: number, reach = radius) => ({
      place: at(along, side + step, reach),
      normal: at(2 * along, 0, 0),
    });
    return [
      [wall(-0.5, 0), wall(-0.5, 1), wall(0.5, 1)],
      [wall(-0.5, 0), wall(0.5, 1), wall(0.5, 0)],
      [lid(0.5, 0, 0), lid(0.5, 0), lid(0.5, 1)],
      [lid(-0.5, 0, 0), lid(-0.5, 1), lid(-0.5, 0)],
    ];
  }).flat(2);
  return { places: all.map(({ place }) => place), normals: all.map(({ normal }) => normal) };
}

const square: Triple[] = [
  [-0.5, 0, -0.5],
  [-0.5, 0, 0.5],
  [0.5, 0, 0.5],
  [0.5, 0, -0.5],
];
const plate = [0, 1, 2, 0, 2, 3].map((index) => square[index]!);

const corners: Record<Form, { places: Triple[]; normals?: Triple[] }> = {
  box: prism(0, 4),
  cylinderX: prism(0, 12),
  cylinderY: prism(1, 12),
  cylinderZ: prism(2, 12),
  plate: { places: plate, normals: plate.map(() => [0, 1, 0]) },
  frame: { places: square },
};
