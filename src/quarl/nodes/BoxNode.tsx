/*
 * Draws its children in the platform's box, once there is a dialog store, and wraps the result in
 * the context for its own name and properties.
 */
import { EngineComponent, type NodeAttributes } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { BoxProps } from '@/quarl/platform/elementProps';

type BoxAttributes = Omit<BoxProps, keyof NodeAttributes>;

/** A container: plain, scrolling, animated or zoomable. */
export class BoxNode extends EngineComponent<BoxAttributes> {
  static displayName = engineConstants.component.name.box;
  /**
   * A box with scroll, animate or zoom set counts as keeping state; one with none of them does
   * not.
   */
  static keepsNoState = ({ scroll, animate, zoom }: BoxAttributes) => !scroll && !animate && !zoom;

  render() {
    if (!this.dialogStore) return null;
    const props = this.resolveProperties();
    // Passed after the spread props below, so that the flattened style replaces the raw one.
    const contentStyle = props.scrollContentStyle && this.flattenStyle(this.resolve(props.scrollContentStyle));
    const Box = engineComponentFactory.getPlatformComponent('box');
    return this.wrapWithContext(BoxNode.displayName, props, <Box {...props} scrollContentStyle={contentStyle} />);
  }
}
