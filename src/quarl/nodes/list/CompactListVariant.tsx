import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { ObserverComponent } from '@/quarl/engine/ObserverComponent';
import { columnPropsOf } from './columnPropsOf';
import type { VariantProps } from './ListPage';

/** Rows that show the first columns, and unfold to show the others. */
export class CompactListVariant extends ObserverComponent<VariantProps> {
  render() {
    const CompactList = engineComponentFactory.getPlatformComponent('compactList');
    return <CompactList {...columnPropsOf(this.props)} />;
  }
}
