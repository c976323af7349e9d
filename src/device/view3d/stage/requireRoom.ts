/** No device has the memory for more. */
const MOST_CORNERS = 100_000_000;
/** What a small file may ask for. So many take some seconds, and a gigabyte. */
const MANY_CORNERS = 10_000_000;
const CORNERS_FOR_BYTE = 20;
/** Each takes some 2 KB, and a phone has little more to give. */
const MOST_OBJECTS = 200_000;
/** A large file may have more, since somebody has taken the trouble to list them. */
const BYTES_FOR_OBJECT = 10;

interface Tree {
  scenes?: { nodes?: number[] }[];
  nodes?: {
    mesh?: number;
    children?: number[];
    extensions?: Record<string, { attributes?: Record<string, number> }>;
  }[];
  meshes?: { primitives: { attributes: { POSITION: number }; indices?: number; mode?: number }[] }[];
  accessors?: { count: number }[];
}

/** A file of a few kilobytes can name one mesh in so many places that the loader would not come to an end. */
export function requireRoom({ scenes = [], nodes = [], meshes = [], accessors = [] }: Tree, fileSize: number) {
  const countOf = (accessor: number) => accessors[accessor]?.count ?? 0;
  const cornersOfMeshes = meshes.map(({ primitives }) =>
    // A strip or a fan of triangles comes to three corners for each point.
    sumOf(
      primitives,
      ({ attributes, indices, mode = 4 }) => countOf(indices ?? attributes.POSITION) * (mode > 4 ? 3 : 1),
    ),
  );
  const sizes = new Map<number, { objects: number; corners: number }>();
  const sizeOf = (index: number) => {
    const known = sizes.get(index);
    if (known) return known;
    const size = { objects: 1, corners: 0 };
    // A node below itself must not be followed round and round.
    sizes.set(index, size);
    const { mesh = -1, children = [], extensions = {} } = nodes[index] ?? {};
    const places = Object.values(extensions.EXT_mesh_gpu_instancing?.attributes ?? {}).map(countOf);
    const copies = Math.max(1, ...places);
    size.objects += copies * (meshes[mesh]?.primitives.length ?? 0) + sumOf(children, (child) => sizeOf(child).objects);
    size.corners += copies * (cornersOfMeshes[mesh] ?? 0) + sumOf(children, (child) => sizeOf(child).corners);
    return size;
  };
  // A node that several scenes name, or one several times, is copied with all that lies below it.
  const roots = scenes.flatMap((scene) => scene.nodes ?? []).map(sizeOf);
  const mostCorners = Math.min(MOST_CORNERS, Math.max(MANY_CORNERS, fileSize * CORNERS_FOR_BYTE));
  if (
    sumOf(roots, (root) => root.objects) > Math.max(MOST_OBJECTS, fileSize / BYTES_FOR_OBJECT) ||
    sumOf(roots, (root) => root.corners) > mostCorners
  )
    throw new Error('The model is too large for any device');
}

export const sumOf = <Item>(items: Item[], valueOf: (item: Item) => number) =>
  items.reduce((sum, item) => sum + valueOf(item), 0);
