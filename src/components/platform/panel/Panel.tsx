import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ToolAction } from './ActionTool';
import { PanelHeader, type PanelHeaderProps } from './PanelHeader';
import type { PanelMenuEntry } from './PanelTools';

interface Props<Entry> extends Omit<PanelHeaderProps<Entry>, 'onGroupAction' | 'onMenuAction'> {
  panelId?: string;
  /** The content brings its own title: the panel draws no header at all. */
  markupTitle?: boolean;
  onGroupAction?: (action: ToolAction, panelId: string) => void;
  onMenuAction?: (entry: Entry, panelId: string) => void;
  children?: ReactNode;
}

/** A frame with a title, tools and a menu above its content. */
export function Panel<Entry extends PanelMenuEntry>({
  panelId = '',
  markupTitle,
  onGroupAction,
  onMenuAction,
  children,
  ...header
}: Props<Entry>) {
  return (
    <View role={header.title ? 'region' : undefined} aria-label={header.title || undefined} style={styles.fill}>
      {!markupTitle && (
        <PanelHeader
          {...header}
          onGroupAction={(action) => onGroupAction?.(action, panelId)}
          onMenuAction={(entry) => onMenuAction?.(entry, panelId)}
        />
      )}
      <View style={styles.fill}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
