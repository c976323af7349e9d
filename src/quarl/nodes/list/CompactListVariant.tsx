import { observer } from 'mobx-react-lite';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { columnPropsOf } from './columnPropsOf';
import type { VariantProps } from './ListPage';

/** Rows that show the first columns, and unfold to show the others. */
export const CompactListVariant = observer(function CompactListVariant(props: VariantProps) {
  const CompactList = engineComponentFactory.getPlatformComponent('compactList');
  return <CompactList {...columnPropsOf(props)} />;
});
