/*
 * Resolves the node's properties, turns the source into a full address with the store's asset URL
 * and hands both to the platform's image component, wrapped in the node's context.
 */
import type { QuarlStore } from '@/core/stores/QuarlStore';
import { EngineComponent, type NodeAttributes } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { ImageProps } from '@/quarl/platform/elementProps';

type ImageAttributes = Partial<Omit<ImageProps, keyof NodeAttributes>>;

/** A picture or an icon. */
export class ImageNode extends EngineComponent<ImageAttributes> {
  static displayName = engineConstants.component.name.image;
  static keepsNoState = ({ children, adjustAspect }: ImageAttributes & NodeAttributes) => !children && !adjustAspect;

  /** "res:" stands for the place of the tenant's assets. */
  static replaceResUrl(source: unknown, { sessionStore }: QuarlStore) {
    // The replacement is a function so that a "$" in the URL is inserted literally. The first
    // "res:" is replaced and no slash is added: "res:a.png" becomes the trimmed URL followed
    // directly by "a.png". A source that is not a string gives ''.
    return typeof source === 'string' ? source.replace('res:', () => sessionStore.getYarrowAssetsURL().trim()) : '';
  }

  render() {
    const props = this.resolveProperties();
    const source = ImageNode.replaceResUrl(props.source, this.engineContext.quarlStore);
    const Image = engineComponentFactory.getPlatformComponent('image');
    // `source` comes after the spread, or the unreplaced one in `props` would win.
    return this.wrapWithContext(ImageNode.displayName, props, <Image {...props} source={source} />);
  }

  getPropsWithSubstitution() {
    return this.getPropsWithSubstitutionFor(['style', 'xStyle', 'source', 'iconProps', 'capInsets']);
  }
}
