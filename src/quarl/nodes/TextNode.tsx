/*
 * Resolves the node's properties and passes them on to the platform's text component, with a
 * number or boolean child made into text first.
 */
import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';

export class TextNode extends EngineComponent {
  static displayName = engineConstants.component.name.text;
  static hidesByAssert = false;
  static keepsNoState = () => true;

  render() {
    const props = this.resolveProperties();
    const { children } = props;
    const Text = engineComponentFactory.getPlatformComponent('text');
    // React draws nothing for a bare boolean, so false has to become a string to be seen. Other
    // children pass unchanged.
    const isScalar = typeof children === 'number' || typeof children === 'boolean';
    return <Text {...props}>{isScalar ? String(children) : children}</Text>;
  }
}
