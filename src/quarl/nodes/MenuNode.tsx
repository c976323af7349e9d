import { EngineComponent } from '../engine/EngineComponent';
import { engineComponentFactory } from '../engine/engineComponentFactory';
import { engineConstants } from '../engine/engineConstants';
import type { ExtendedStyle } from '../platform/PlatformProps';

const placeholder = { menu: 'menu' } as const;

/** The place of the platform's menu. Its attributes pass on as they are written. */
export class MenuNode extends EngineComponent<{ xStyle?: ExtendedStyle }> {
  static displayName = engineConstants.component.name.menu;

  render() {
    const Menu = engineComponentFactory.getPlatformComponent('menu');
    return <Menu {...this.props} style={this.flattenStyle(this.props.style)} menu={placeholder} />;
  }
}
