import { isValidElement, type ReactNode } from 'react';
import { rememberLast } from '@/core/utilities/rememberLast';
import type { EngineComponent, NodeAttributes } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { ObserverComponent } from '@/quarl/engine/ObserverComponent';
import type { DefaultListProps } from '@/quarl/platform/listProps';
import type { VariantProps } from './ListPage';
import { needsDoubleClick } from './needsDoubleClick';
import { recordPropsOf } from './recordPropsOf';
import { RowScope } from './RowScope';

/** Rows that are the list node's children, drawn once for each record. */
export class DefaultListVariant extends ObserverComponent<VariantProps> {
  private readonly rowRendererOf = rememberLast(rowRendererOf);

  render() {
    const { page, list } = this.props;
    const props = recordPropsOf(this.props);
    const DefaultList = engineComponentFactory.getPlatformComponent('defaultList');
    return (
      <DefaultList
        {...props}
        refreshInProgress={props.isRefreshing}
        queryInProgress={page.dialogStore.queryInProgress}
        doubleClickForDefaultAction={needsDoubleClick(page)}
        onRenderItem={this.rowRendererOf(list.children)}
      />
    );
  }
}

function rowRendererOf(template: ReactNode): DefaultListProps['onRenderItem'] {
  const isReusable = keepsNoState(template);
  return function renderRow({ item }) {
    if (!item) return null;
    return (
      <RowScope key={isReusable ? undefined : item.id} record={item}>
        {template}
      </RowScope>
    );
  };
}

type Attributes = NodeAttributes & { elseChildren?: ReactNode };

/** Whether all these nodes can go on to show another record. */
function keepsNoState(nodes: ReactNode): boolean {
  if (Array.isArray(nodes)) return nodes.every(keepsNoState);
  if (!isValidElement<Attributes>(nodes)) return true;
  const { props } = nodes;
  const Node = nodes.type as Partial<typeof EngineComponent>;
  return Boolean(Node.keepsNoState?.(props as never)) && keepsNoState([props.children, props.elseChildren]);
}
