import { EngineComponent } from '../engine/EngineComponent';
import { engineComponentFactory } from '../engine/engineComponentFactory';
import { engineConstants } from '../engine/engineConstants';

export class TextNode extends EngineComponent {
  static displayName = engineConstants.component.name.text;

  render() {
    const props = this.resolveProperties();
    const { children } = props;
    const Text = engineComponentFactory.getPlatformComponent('text');
    const isScalar = typeof children === 'number' || typeof children === 'boolean';
    return <Text {...props}>{isScalar ? String(children) : children}</Text>;
  }
}
