import type { ReactNode } from 'react';
import { rememberLast } from '@/core/utilities/rememberLast';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { ObserverComponent } from '@/quarl/engine/ObserverComponent';
import type { DefaultListProps } from '@/quarl/platform/listProps';
import type { VariantProps } from './ListPage';
import { keepsNoState } from './keepsNoState';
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
