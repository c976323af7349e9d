import { type Material, Plane, Vector3 } from 'three';
import type { ClipPlanes } from '../state/ClipPlanes';
import { diagonalOf } from '../state/space';

/** A face that lay exactly in a plane would flicker, so the planes stand off by this share of the box. */
const CLEARANCE = 1e-4;

/** What the clip planes take away, in three's terms. */
export class Cut {
  private readonly planes: Plane[] = [];
  private readonly isInverted: boolean;

  constructor(tool?: ClipPlanes) {
    this.isInverted = !!tool?.isInverted;
    if (!tool) return;
    for (const { axis, end } of tool.cuttingSides) {
      const inward = end === 'min' ? 1 : -1;
      const normal = new Vector3().setComponent(axis, inward);
      const plane = new Plane(normal, diagonalOf(tool.box) * CLEARANCE - inward * tool.box[end][axis]);
      this.planes.push(this.isInverted ? plane.negate() : plane);
    }
  }

  applyTo(material: Material) {
    material.clippingPlanes = this.planes;
    material.clipIntersection = this.isInverted;
  }

  leaves(point: Vector3) {
    const isBefore = (plane: Plane) => plane.distanceToPoint(point) >= 0;
    return this.isInverted && this.planes.length > 0 ? this.planes.some(isBefore) : this.planes.every(isBefore);
  }
}
