/*
 * Builds small glTF files in memory, serves them through a fake fetch and checks what becomes of
 * them. Most tests open a file in a whole view, wait for the event of success or failure, and then
 * ask the stage where a place appears or what a tap finds. Others call the reader directly to look
 * at its pieces and materials. Tests of browser behaviour switch the platform to web first.
 */
import { Platform } from 'react-native';
import { Box3, Vector3, type Mesh } from 'three';
import { ViewState } from '../state/ViewState';
import type { Triple, ViewEvents } from '../types';
import { ZEMTransform } from '../values';
import { centreOf } from './geometry';
import { ModelGraphic } from './ModelGraphic';
import { readModel } from './readModel';
import { ThreeStage } from './ThreeStage';

// The stage as a phone runs it, without a DOM. It has no surface here, and so draws nothing.
jest.mock('expo-gl', () => ({}));
// Set only after the imports have run, so it serves code that makes a DOMRect when called, not
// code that needs one while loading.
Object.assign(globalThis, { DOMRect: require('react-native/src/private/webapis/geometry/DOMRect').default });

const TRIANGLE = [0, 0, 0, 0.2, 0, 0, 0, 0.3, 0];

/**
 * Both start at the first byte of the same stretch. The one with a count of 2 therefore reads the
 * triangle's first two corners, from 0 to 0.2 along x.
 */
const accessors = [3, 2].map((count) => ({ bufferView: 0, componentType: 5126, type: 'VEC3', count }));
/** All its values are 0. */
const withoutData = (count: number) => ({ componentType: 5126, type: 'VEC3', count });

/** A file whose mesh 0 is a triangle, and whose mesh 1 is the lower side of that as a line. */
function glbOf(changes: object = {}, corners = TRIANGLE) {
  // A change replaces a whole top-level entry and is not merged into it: whoever passes `nodes`
  // has to name the meshes again. The 36 bytes are nine floats of four bytes, so other corners
  // must be nine numbers too.
  const json = JSON.stringify({
    asset: { version: '2.0' },
    scenes: [{ nodes: [0] }],
    nodes: [{ mesh: 0 }],
    meshes: [
      { primitives: [{ attributes: { POSITION: 0 }, material: 0 }] },
      { primitives: [{ attributes: { POSITION: 1 }, mode: 1 }] },
    ],
    materials: [{}],
    accessors,
    bufferViews: [{ buffer: 0, byteLength: 36 }],
    buffers: [{ byteLength: 36 }],
    ...changes,
  });
  const words = (...values: number[]) => Buffer.from(new Uint32Array(values).buffer);
  // A chunk has to end on a multiple of four bytes, so the text is filled up with spaces: 401
  // characters become 404. Counting characters as bytes holds only while the JSON is plain ASCII.
  const text = Buffer.from(json.padEnd(Math.ceil(json.length / 4) * 4));
  const chunks = [words(text.length), Buffer.from('JSON'), text, words(36), Buffer.from('BIN\0')];
  const body = Buffer.concat([...chunks, Buffer.from(new Float32Array(corners).buffer)]);
  // The stated length includes the header's own 12 bytes. The copy into a new array matters,
  // because `serve` hands out the whole underlying buffer, and that of a Node Buffer may be larger
  // than the file.
  return Uint8Array.from(Buffer.concat([Buffer.from('glTF'), words(2, 12 + body.length), body]));
}

/** A triangle with further attributes that have no data, of so many points each. */
const withClaims = (...counts: number[]) => {
  // Accessor 0 holds the real corners, so the first claim points to accessor 1, the second to 2,
  // and so on.
  const claims = counts.map((_, at) => [`_${at}`, at + 1]);
  return glbOf({
    meshes: [{ primitives: [{ attributes: { POSITION: 0, ...Object.fromEntries(claims) } }] }],
    accessors: [accessors[0], ...counts.map(withoutData)],
  });
};

/** Copies of a mesh of so many points, all without data, in a file of a little more than 20,000 bytes. */
const manyTimes = (copies: number, points: number, places = 1) =>
  glbOf({
    scenes: [{ nodes: [...Array(places).keys()] }],
    nodes: Array(places).fill({ mesh: 0, extensions: { EXT_mesh_gpu_instancing: { attributes: { TRANSLATION: 2 } } } }),
    accessors: [withoutData(points), withoutData(2), withoutData(copies)],
    extensionsUsed: ['EXT_mesh_gpu_instancing'],
    extras: { padding: ' '.repeat(2e4) },
  });

/**
 * All the stretches begin at the same byte, so what they claim together grows with their count
 * while the file hardly does: 100 of 2,000 bytes make 200,000.
 */
const withStretches = (count: number, byteLength: number) =>
  glbOf({ bufferViews: Array(count).fill({ buffer: 0, byteLength }) });

/**
 * Every node is a root of the one scene unless `scenes` is given, which then replaces that list.
 * Without `nodes`, the single node of `glbOf` remains.
 */
const facesInPlaces = (faces: number, places: { nodes?: object[]; scenes?: object[] }) =>
  glbOf({
    scenes: [{ nodes: [...(places.nodes ?? [0]).keys()] }],
    meshes: [{ primitives: Array(faces).fill({ attributes: { POSITION: 0 } }) }],
    ...places,
  });

/**
 * Answers every address with the same file. The mock is returned so that a test can count the
 * requests.
 */
function serve(file: Uint8Array) {
  const fetch = jest.fn(async () => ({ ok: true, arrayBuffer: async () => file.buffer, blob: async () => new Blob() }));
  Object.assign(globalThis, { fetch });
  return fetch;
}

/**
 * Settles on the first event, be it success or failure, so a test has to look at the outcome to
 * tell which it was. The view is 400 by 800 points, which the places of taps in the tests rely on.
 */
async function open(file: Uint8Array, { type = 'Parametrics', transform = new ZEMTransform() } = {}) {
  const fetch = serve(file);
  const events: ViewEvents = {};
  const view = new ViewState(
    () => events,
    (state) => new ThreeStage(state),
  );
  view.setSize(400, 800);
  const outcome = await new Promise<object>((end) => {
    // The view asks for its events through a function, so handlers added now are still found. They
    // have to be there before the model is opened.
    Object.assign(events, { onModelLoaded: end, onError: end });
    const projection = type === 'Edges' ? 'orthographic' : 'none';
    // prettier-ignore
    view.model.open(true, 'M', 'm.glb', type, 'file', 'front', projection, [], undefined, [], transform, '', '', false, {});
  });
  /** The moniker of what a tap finds, so many points below this place. */
  const monikerAt = (place: Triple, below = 0) => {
    // The place must be one that the stage can project. The result is undefined where the tap
    // finds nothing.
    const { x, y } = view.stage.project(place)!;
    const picked = view.stage.pick({ x, y: y + below });
    return picked && view.model.all[0]!.partAt(picked.partId)!.moniker;
  };
  return { view, outcome, fetch, monikerAt };
}

// The loader remarks on what these files lack.
beforeEach(() => {
  // Remove this for a while when a test fails for no visible reason, as it also hides messages
  // that would help.
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation(() => {});
});

// Many of these files are small and claim much. Often it is the product that counts: 300
// attributes of 1,000 points are 300,000 points, 1,000 copies of 12,000 are 12 million, and 500
// faces in 500 places are 250,000. The one that breaks off loses 20 of its last 36 bytes, so its
// stated lengths no longer hold.
test.each([
  { name: 'is empty', file: new Uint8Array() },
  { name: 'breaks off', file: glbOf().slice(0, -20) },
  { name: 'has no scene', file: glbOf({ scenes: [] }) },
  { name: 'has nodes in a circle', file: glbOf({ nodes: [{ mesh: 0, children: [1] }, { children: [0] }] }) },
  { name: 'has a corner that is no number', file: glbOf({}, [NaN, ...TRIANGLE.slice(1)]) },
  { name: 'is beyond all measure', file: glbOf({ nodes: [{ mesh: 0, scale: [1e200, 1, 1] }] }) },
  { name: 'names another', file: glbOf({ buffers: [{ byteLength: 36, uri: 'https://other.example/corners.bin' }] }) },
  { name: 'claims 100 million points', file: glbOf({ accessors: [withoutData(1e8)] }) },
  { name: 'claims 1,000 points 300 times', file: withClaims(...Array(300).fill(1000)) },
  { name: 'claims as much in texts', file: withClaims(...Array(300).fill('1e3')) },
  { name: 'claims 30 million copies', file: manyTimes(3e7, 3) },
  { name: 'claims 20,000 copies of 20,000 points', file: manyTimes(2e4, 2e4) },
  { name: 'claims 1,000 copies of 12,000 points', file: manyTimes(1000, 12_000) },
  { name: 'names all of itself 100 times', file: withStretches(100, 2000) },
  { name: 'claims 20,000 copies of a triangle in 12 places', file: manyTimes(2e4, 3, 12) },
  { name: 'has 500 faces in 500 places', file: facesInPlaces(500, { nodes: Array(500).fill({ mesh: 0 }) }) },
  { name: 'shows 500 faces on 500 sheets', file: facesInPlaces(500, { scenes: Array(500).fill({ nodes: [0] }) }) },
  { name: 'is compressed', file: glbOf({ extensionsRequired: ['EXT_meshopt_compression'] }), reason: 'compressed' },
  { name: 'is packed', file: glbOf({ extensionsUsed: ['KHR_draco_mesh_compression'] }), reason: 'compressed' },
])('a file that $name ends with an error, and nothing else is fetched', async ({ file, reason = 'broken' }) => {
  const { view, outcome, fetch } = await open(file);
  expect(outcome).toMatchObject({ errorType: 'http-failure', reason });
  expect(view.model.all).toEqual([]);
  // The single request is the one for the model. A second would mean that an address inside the
  // file had been followed.
  expect(fetch).toHaveBeenCalledTimes(1);
});

test('a part without a possible place is left out, and one whose points all are 0 is there', async () => {
  const meshes = [0, 1, 2].map((index) => ({ primitives: [{ attributes: { POSITION: index } }] }));
  const nodes = [{ children: [1, 2, 3] }, { mesh: 0, scale: [1e200, 1, 1] }, { mesh: 1 }, { mesh: 2, name: 'P-1' }];
  const { outcome, view } = await open(glbOf({ nodes, meshes, accessors: [...accessors, withoutData(3)] }));
  // The range comes from the two points of mesh 1, which end at x = 0.2, and from the zeros of
  // mesh 2. Had the part scaled by 1e200 counted, y would reach 0.3.
  expect(outcome).toMatchObject({ 'target-range': { min: [0, 0, 0], max: [expect.closeTo(0.2), 0, 0] } });
  expect(view.model.all[0]!.content.parts).toHaveLength(2);
});

test('a file without meshes opens, whatever is to move in it, and takes gestures and taps', async () => {
  const { view, outcome } = await open(glbOf({ nodes: [{}], animations: [{}] }));
  view.camera.drag(10, 10);
  view.camera.fit();
  // There is no range in the outcome, as nothing has an extent. The gestures come first to show
  // that they do not throw without bounds.
  expect(outcome).toEqual({ 'target-name': 'M' });
  expect(view.stage.pick({ x: 200, y: 400 })).toBeUndefined();
});

test('a surface is taken also where the engine does not tell of lost objects', async () => {
  const { view } = await open(glbOf());
  // Any method of this surface returns an empty array. That counts as true, so `isContextLost`
  // says yes and `Painter.paint` returns before it draws.
  const surface = new Proxy({}, { get: () => () => [] });
  Object.assign(globalThis, { FinalizationRegistry: undefined });
  expect(() => view.stage.drawOn(surface as never)).not.toThrow();
});

/**
 * Goes round the view and the stage, for tests that need the pieces themselves.
 */
const read = async (file: Uint8Array) => {
  serve(file);
  return readModel({ id: 'M', url: 'm.glb', type: 'Parametrics' }, new AbortController().signal);
};

test('a part is as large as it is drawn, whatever other shapes it could take', async () => {
  // A target holds offsets from the corners. Counting a single one in full would move the far
  // corner from 0.2 to 0.4, and the bounds would be too large.
  const targets = Array(3).fill({ POSITION: 0 });
  const meshes = [{ primitives: [{ attributes: { POSITION: 0 }, targets }] }];
  const { content } = await read(glbOf({ meshes, nodes: [{ mesh: 0, weights: [1] }] }));
  expect(content.bounds?.max).toEqual([expect.closeTo(0.2), expect.closeTo(0.3), 0]);
});

test('on a phone a part with a texture has its plain colour, and the picture is left unread', async () => {
  const createObjectURL = jest.spyOn(URL, 'createObjectURL');
  const { pieces } = await read(
    glbOf({
      images: [{ bufferView: 0, mimeType: 'image/png' }],
      textures: [{ source: 0 }],
      materials: [{ pbrMetallicRoughness: { baseColorFactor: [0, 1, 0, 1], baseColorTexture: { index: 0 } } }],
    }),
  );
  // The green comes from the material's colour factor, which remains when the texture is dropped.
  expect(pieces[0]!.shape.material).toMatchObject({ map: null, color: { r: 0, g: 1, b: 0 } });
  expect(createObjectURL).not.toHaveBeenCalled();
});

test.each([
  { missing: 'picture', images: [] },
  { missing: 'file of the picture', images: [{ uri: 'rust.png' }] },
])('in a browser a part whose $missing is missing has its plain colour', async ({ images }) => {
  // The code under test reads the platform when it runs, so this has to come before the file is
  // read.
  jest.replaceProperty(Platform, 'OS', 'web');
  const textures = [{ source: 0 }];
  const { pieces } = await read(
    glbOf({ images, textures, materials: [{ pbrMetallicRoughness: { baseColorTexture: { index: 0 } } }] }),
  );
  expect(pieces[0]!.shape.material.map).toBeNull();
});

test('in a browser a small file shows no more pictures than there is memory for', async () => {
  jest.replaceProperty(Platform, 'OS', 'web');
  // Each picture claims 4096 by 4096 pixels, about 16.8 million, although its address carries no
  // data at all.
  const createImageBitmap = jest.fn(async () => ({ width: 4096, height: 4096 }));
  Object.assign(globalThis, { createImageBitmap, self: globalThis });
  // The pictures share one address, so each texture gets a sampler of its own. Otherwise the
  // loader could take them for one texture.
  const each = <Item>(itemAt: (at: number) => Item) => Array.from({ length: 50 }, (_, at) => itemAt(at));
  const { pieces } = await read(
    glbOf({
      images: each(() => ({ uri: 'data:image/png,' })),
      samplers: each(() => ({})),
      textures: each((at) => ({ source: at, sampler: at })),
      materials: each((at) => ({ pbrMetallicRoughness: { baseColorTexture: { index: at } } })),
      meshes: [{ primitives: each((at) => ({ attributes: { POSITION: 0 }, material: at })) }],
    }),
  );
  expect(pieces).toHaveLength(50);
  // Pieces without a picture add nothing to the list, so its length is the number of pictures
  // kept. Eleven come to about 185 million pixels; a twelfth would make 201 million.
  expect(pieces.flatMap(({ shape }) => shape.material.map?.image ?? [])).toHaveLength(11);
  // Decoding costs memory as well, so it has to stop well before all 50 pictures are read.
  expect(createImageBitmap.mock.calls.length).toBeLessThan(30);
});

test('pictures that are not drawn take no room from those that are', async () => {
  jest.replaceProperty(Platform, 'OS', 'web');
  const createImageBitmap = jest.fn(async () => ({ width: 4096, height: 4096 }));
  Object.assign(globalThis, { createImageBitmap, self: globalThis });
  const pictures = Array.from({ length: 18 }, (_, at) => ({ uri: `data:image/png,${at}` }));
  // Material 1, for example, uses picture 3 for its colour, 4 for metal and roughness, and 5 for
  // its normals. Taken in order, the first eleven pictures would include the colours of only four
  // materials (0, 3, 6 and 9); the test wants all six.
  const materials = Array.from({ length: 6 }, (_, at) => ({
    pbrMetallicRoughness: { baseColorTexture: { index: 3 * at }, metallicRoughnessTexture: { index: 3 * at + 1 } },
    normalTexture: { index: 3 * at + 2 },
  }));
  const { pieces } = await read(
    glbOf({
      images: pictures,
      textures: pictures.map((_, source) => ({ source })),
      materials,
      meshes: [{ primitives: materials.map((_, material) => ({ attributes: { POSITION: 0 }, material })) }],
    }),
  );
  expect(pieces.flatMap(({ shape }) => shape.material.map?.image ?? [])).toHaveLength(6);
});

test('a mesh that stands in several places is drawn in each of them', async () => {
  // The triangle's three corners serve as the places too.
  const extensions = { EXT_mesh_gpu_instancing: { attributes: { TRANSLATION: 0 } } };
  const nodes = [{ mesh: 0, translation: [10, 0, 0], extensions }];
  const { content, pieces } = await read(glbOf({ nodes, extensionsUsed: Object.keys(extensions) }));
  const { max } = new Box3().setFromObject(new ModelGraphic(pieces, centreOf(content.bounds)).root);
  // The farthest corner adds up the node, the place and the triangle: 10 + 0.2 + 0.2 along x, and
  // 0.3 + 0.3 along y. The three copies still count as one part.
  expect(max).toMatchObject({ x: expect.closeTo(10.4), y: expect.closeTo(0.6) });
  expect(content.parts).toHaveLength(1);
});

test.each([
  { name: 'face', mesh: 0 },
  { name: 'line', mesh: 1 },
])('a $name at its coordinates on the map is drawn to the millimetre', async ({ mesh }) => {
  // Near 5.4 million, 32-bit floats lie 0.5 apart, so a corner stored there directly would land on
  // .5 instead of .3. The graphic is therefore given the centre of the bounds, and its corners
  // have to come out right through the object's matrix.
  const { content, pieces } = await read(glbOf({ nodes: [{ mesh, translation: [5_412_345.1, 0, 0] }] }));
  const { root } = new ModelGraphic(pieces, centreOf(content.bounds));
  const drawn = root.children[0] as Mesh;
  const corner = drawn.localToWorld(new Vector3().fromBufferAttribute(drawn.geometry.attributes.position!, 1));
  expect(corner.x).toBeCloseTo(5_412_345.3, 3);
});

test.each([
  { useMatrix: true, min: [10, 0, 0], max: [10.4, 0.6, 0] },
  { useMatrix: false, min: [0, 0, 0], max: [0.2, 0.3, 0] },
])('with a transform whose useMatrix is $useMatrix the model stands at $min', async ({ useMatrix, min, max }) => {
  // The matrix is written column by column: twice the size, then 10 along x. The far corner goes
  // from 0.2 to 2 × 0.2 + 10 = 10.4, and from 0.3 to 0.6.
  const transform = new ZEMTransform([2, 0, 0, 0, 0, 2, 0, 0, 0, 0, 2, 0, 10, 0, 0, 1], useMatrix);
  const { outcome, monikerAt } = await open(glbOf({ nodes: [{ mesh: 0, name: 'P-1' }] }), { transform });
  expect(outcome).toMatchObject({ 'target-range': { min, max: max.map((value) => expect.closeTo(value)) } });
  // This place lies inside the triangle at either size, so the tap also shows that picking follows
  // the transform.
  expect(monikerAt([min[0]! + 0.05, 0.05, 0])).toBe('P-1');
});

test.each([
  { radius: 3, z: 0, below: -5, found: undefined },
  { radius: 8, z: 0, below: -5, found: 'upper' },
  { radius: 15, z: 0, below: 0, found: 'upper' },
  { radius: 15, z: 0.005, below: 0, found: 'lower' },
])('in a drawing a tap $below points off z = $z, with a radius of $radius, finds $found', async (tap) => {
  // On the view the two lines lie 9 points apart.
  const nodes = [
    { children: [1, 2] },
    { mesh: 1, name: 'upper' },
    { mesh: 1, name: 'lower', translation: [0, 0, 0.005] },
  ];
  const { view, monikerAt } = await open(glbOf({ nodes }), { type: 'Edges' });
  // A tap 5 points above the upper line is out of reach at a radius of 3 and within it at 8. At 15
  // both lines are in reach from either one, and the nearer has to win.
  view.model.setLocateRadius(tap.radius);
  expect(monikerAt([0.1, 0, tap.z], tap.below)).toBe(tap.found);
});

test('undo, redo and a home of the user bring the camera back to where it was', async () => {
  const { view } = await open(glbOf());
  const { camera, stage } = view;
  // Rounded to whole points, so that tiny differences in the camera's numbers do not fail the
  // test.
  const corner = () => Object.values(stage.project([0.2, 0.3, 0])!).map(Math.round);
  const first = corner();
  camera.drag(40, 20);
  camera.zoom(2, { x: 50, y: 50 });
  // Closes the drag and the zoom into one step, which is why a single undo below leads back to the
  // start.
  camera.endGesture();
  const moved = corner();
  expect(moved).not.toEqual(first);

  camera.undo();
  expect(corner()).toEqual(first);
  camera.redo();
  // The home is set at the moved camera. Fitting then leads away from it, so that going home has
  // something to bring back.
  camera.setHome();
  camera.fit();
  expect(corner()).not.toEqual(moved);
  await camera.goHome();
  expect(corner()).toEqual(moved);
  // Without a home of the user, home is again the view the model opened with.
  camera.resetHome();
  await camera.goHome();
  expect(corner()).toEqual(first);
});

describe('when the view gets another shape', () => {
  const shapes = { wide: { width: 800, height: 400 }, upright: { width: 400, height: 800 } };
  /** Three triangles in a row of 6 m. */
  const row = glbOf({
    scenes: [{ nodes: [0, 1, 2] }],
    nodes: [-3, 0, 2.8].map((x) => ({ mesh: 0, translation: [x, 0, 0] })),
  });

  async function openRow(type?: string) {
    const { view } = await open(row, { type });
    const turn = (shape: keyof typeof shapes) => view.setSize(shapes[shape].width, shapes[shape].height);
    const ends = () => [-3, 3].map((x) => Math.round(view.stage.project([x, 0, 0])!.x));
    turn('wide');
    return { view, turn, ends };
  }

  test.each(['Parametrics', 'Edges'])('one of type %s that nobody has moved is framed anew', async (type) => {
    const { turn, ends } = await openRow(type);
    for (const shape of ['upright', 'wide', 'upright'] as const) {
      turn(shape);
      const [left = 0, right = 0] = ends();
      // Both ends have to show, and the row has to fill more than 280 points: 70% of the upright
      // view's width, so a camera that merely stands far off fails.
      expect([left > 0, right < shapes[shape].width, right - left > 280]).toEqual([true, true, true]);
    }
  });

  test('what the user looks at still shows, also after "Undo", and comes back as it was', async () => {
    const { view, turn, ends } = await openRow();
    const { camera } = view;
    // The zoom is about the middle of the wide view, so the row grows without moving sideways. It
    // also ends the framed state, so the next shape has to keep this pose and not frame the model
    // anew.
    camera.zoom(1.9, { x: 400, y: 200 });
    camera.endGesture();
    const before = ends();
    expect(before[1]! - before[0]!).toBeGreaterThan(650);

    turn('upright');
    const upright = ends();
    // At the same distance the doubled height would double the row to over 1,300 points in a view
    // of 400. `Rig.takePose` therefore moves the camera back, by no more than the ratio of the
    // shapes, 2 / 0.5 = 4.
    expect([upright[0]! > 0, upright[1]! < 400]).toEqual([true, true]);
    camera.zoom(3, { x: 100, y: 100 });
    camera.endGesture();
    camera.undo();
    expect(ends()).toEqual(upright);
    turn('wide');
    // The rig keeps the pose as it was given, with its aspect of 2, and not the more distant one
    // it showed. Back in the wide view, the pose holds without any correction.
    expect(ends()).toEqual(before);
  });
});
