import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import type { MenuSpec } from '@/core/uiHelper/MenuSpec';
import type { ToolAction } from './ActionTool';
import { getPanelToolGroup, type PanelView } from './getPanelToolGroup';
import { Panel } from './Panel';

type PanelMenuAction = Partial<MenuSpec> & { label?: string | null; imageURL?: string };

interface Props extends PanelView {
  title?: string;
  showTitle?: boolean;
  showMenu?: boolean;
  showTools?: boolean;
  /** Hears of chosen menu entries and pressed tools alike. */
  onMenuAction?: (action: PanelMenuAction | ToolAction) => void;
  children?: ReactNode;
}

/** The panel around a view of a dialog. */
export const PlatformPanel = observer(function PlatformPanel({
  title,
  showTitle,
  showMenu,
  showTools,
  onMenuAction,
  children,
  ...view
}: Props) {
  return (
    <Panel
      title={showTitle ? title : ''}
      menu={showMenu ? view.menu?.map(asPanelEntry) : []}
      groups={showTools ? [getPanelToolGroup(view)] : []}
      onMenuAction={(entry) => onMenuAction?.(entry)}
      onGroupAction={(action) => onMenuAction?.(action)}
    >
      {children}
    </Panel>
  );
});

function asPanelEntry(entry: MenuSpec): PanelMenuAction {
  // A copy would no longer be known as a separator, and could be chosen.
  if (entry.isSeparator) return entry;
  const { icon, ...rest } = entry;
  const picture = icon && /^https?:\/\//.test(icon) ? { imageURL: icon } : { icon };
  return { ...rest, ...picture, label: entry.menuText };
}
