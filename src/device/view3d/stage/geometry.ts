import {
  BufferAttribute,
  BufferGeometry,
  type Line,
  LineLoop,
  LineSegments,
  Matrix4,
  Mesh,
  type MeshStandardMaterial,
  Vector3,
} from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';
import { between } from '../state/space';
import type { Bounds } from '../types';

/** As the loader makes it. The material of lines, and an unlit one, lack some of these members. */
export type Shape = Mesh<BufferGeometry, MeshStandardMaterial> | Line<BufferGeometry, MeshStandardMaterial>;

/** The members of a material that ask for attributes. */
type Needs = Partial<Pick<MeshStandardMaterial, 'map' | 'vertexColors'>>;

export const centreOf = (bounds?: Bounds) => new Vector3(...(bounds ? between(bounds.min, bounds.max) : []));

export const cornersOf = ({ index, attributes }: BufferGeometry) => (index ?? attributes.position)?.count ?? 0;

/** One geometry of shapes that are all meshes or all lines. `material` says what it needs beside the places. */
export const merge = (shapes: Shape[], origin: Vector3, material: Needs) =>
  mergeGeometries(shapes.map((shape) => placedFrom(origin, shape, material)));

/**
 * A copy with an index and plain attributes, whatever the file chose: only such can be merged. Its places count from an
 * origin nearby: a plant may stand at its coordinates on the map, where 32 bits no longer tell half a metre.
 */
export function placedFrom(origin: Vector3, shape: Shape, { map, vertexColors }: Needs = shape.material) {
  const { attributes } = shape.geometry;
  const count = attributes.position?.count ?? 0;
  const geometry = new BufferGeometry().setIndex(indexOf(shape));
  const copy = (name: string, size: number) => {
    const values = new Float32Array(count * size);
    const source = attributes[name];
    for (let place = 0; source && place < values.length; place += 1)
      values[place] = source.getComponent(Math.floor(place / size), place % size);
    geometry.setAttribute(name, new BufferAttribute(values, size));
  };

  copy('position', 3);
  if (vertexColors) copy('color', 3);
  if (map) copy(`uv${map.channel || ''}`, 2);
  if (shape instanceof Mesh && attributes.normal) copy('normal', 3);
  geometry.applyMatrix4(new Matrix4().makeTranslation(origin.clone().negate()).multiply(shape.matrixWorld));
  if (shape instanceof Mesh && !attributes.normal) geometry.computeVertexNormals();
  return geometry;
}

function indexOf(shape: Shape) {
  const { geometry, matrixWorld } = shape;
  const corners = Array.from({ length: cornersOf(geometry) }, (_, place) => geometry.index?.getX(place) ?? place);
  // A mirror would turn the triangles inside out.
  if (shape instanceof Mesh) return matrixWorld.determinant() < 0 ? corners.reverse() : corners;
  if (shape instanceof LineSegments) return corners;
  if (shape instanceof LineLoop) corners.push(corners[0]!);
  return corners.slice(1).flatMap((corner, place) => [corners[place]!, corner]);
}
