import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { ExtendedStyle } from '@/quarl/platform/PlatformProps';

const placeholder = { menu: 'menu' } as const;

/** The place of the platform's menu. Its attributes pass on as they are written. */
export class MenuNode extends EngineComponent<{ xStyle?: ExtendedStyle }> {
  static displayName = engineConstants.component.name.menu;

  render() {
    const Menu = engineComponentFactory.getPlatformComponent('menu');
    return <Menu {...this.props} style={this.flattenStyle(this.props.style)} menu={placeholder} />;
  }
}
