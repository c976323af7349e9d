import { EngineComponent, type NodeAttributes } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { BoxProps } from '@/quarl/platform/elementProps';

/** A container: plain, scrolling, animated or zoomable. */
export class BoxNode extends EngineComponent<Omit<BoxProps, keyof NodeAttributes>> {
  static displayName = engineConstants.component.name.box;

  render() {
    if (!this.dialogStore || !this.determineVisibility()) return null;
    const props = this.resolveProperties();
    const contentStyle = props.scrollContentStyle && this.flattenStyle(this.resolve(props.scrollContentStyle));
    const Box = engineComponentFactory.getPlatformComponent('box');
    return this.wrapWithContext(BoxNode.displayName, props, <Box {...props} scrollContentStyle={contentStyle} />);
  }
}
