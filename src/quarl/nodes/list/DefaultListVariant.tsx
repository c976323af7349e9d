/*
 * Draws the list node's own children as the template of a row, once for each record, inside a
 * RowScope that holds the record. Each render hands the platform's list a row renderer made from
 * the template. Walking the template's tree tells whether mounted rows may go on to show another
 * record, and whether the rows hold fields that are out of read mode.
 */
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

  /**
   * The holdsFields flag is set as soon as one node has a falsy isReadMode; a node without the
   * attribute counts as being in read mode.
   */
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
        holdsFields={!everyNode(list.children, ({ isReadMode = true }) => Boolean(isReadMode))}
        onRenderItem={this.rowRendererOf(list.children)}
      />
    );
  }
}

function rowRendererOf(template: ReactNode): DefaultListProps['onRenderItem'] {
  // Worked out once for the template and not for each row. One node whose type declares no
  // keepsNoState is enough to rule out reuse.
  const isReusable = everyNode(template, keepsNoState);
  return function renderRow({ item }) {
    if (!item) return null;
    // With the record's id as key, React mounts the row afresh for another record, so no state of
    // the former one stays. Without a key the mounted nodes are kept and only the record changes.
    return (
      <RowScope key={isReusable ? undefined : item.id} record={item}>
        {template}
      </RowScope>
    );
  };
}

type Attributes = NodeAttributes & { elseChildren?: ReactNode; isReadMode?: boolean };

/**
 * Goes down through arrays, children and elseChildren, and stops at the first node that fails.
 * Text, null and other non-elements pass, so an empty template passes too.
 */
function everyNode(nodes: ReactNode, test: (attributes: Attributes, type: unknown) => boolean): boolean {
  if (Array.isArray(nodes)) return nodes.every((node) => everyNode(node, test));
  if (!isValidElement<Attributes>(nodes)) return true;
  const { children, elseChildren } = nodes.props;
  return test(nodes.props, nodes.type) && everyNode([children, elseChildren], test);
}

/** Whether the node can go on to show another record. */
const keepsNoState = (attributes: Attributes, type: unknown) =>
  Boolean((type as Partial<typeof EngineComponent>).keepsNoState?.(attributes as never));
