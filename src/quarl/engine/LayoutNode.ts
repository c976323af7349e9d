import type { PlatformProps } from '@/quarl/platform/PlatformProps';
import { engineConstants } from './engineConstants';

const { box, action, image } = engineConstants.component.name;
const flexContainers: string[] = [box, action, image];

/** One link of the chain of containers around a node. */
export class LayoutNode {
  constructor(
    readonly name: string,
    readonly props: PlatformProps,
    readonly parentNode?: LayoutNode,
  ) {}

  static getNearestFlexNode(node?: LayoutNode): LayoutNode | undefined {
    return !node || flexContainers.includes(node.name) ? node : LayoutNode.getNearestFlexNode(node.parentNode);
  }

  // For documents and products that build on this; nothing here calls it.
  getNearestFlexNode() {
    return LayoutNode.getNearestFlexNode(this);
  }
}
