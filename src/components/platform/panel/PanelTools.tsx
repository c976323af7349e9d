/*
 * Turns groups of tools and a list of menu entries into the row of controls in a panel's header.
 * Each tool gets the same `onGroupAction`, so the owner tells them apart by the id in the action.
 * The menu's button appears only if there is at least one entry.
 */
import { type ComponentType, Fragment } from 'react';
import { ActionMenu } from './ActionMenu';
import { ActionSeparator } from './ActionSeparator';
import { ActionTool, type ToolAction } from './ActionTool';
import type { TapActionToolProps } from './TapActionTool';

/**
 * `onAction` is left out because `PanelTools` supplies it.
 */
export interface Tool extends Omit<TapActionToolProps, 'onAction'> {
  /** What draws the tool; `ActionTool` unless given. */
  componentClass?: ComponentType<TapActionToolProps>;
}

/**
 * The texts that name an entry in the menu; `menuText` goes before `label`. Entries that are a
 * `MenuSpec` draw themselves and need neither.
 */
export interface PanelMenuEntry {
  menuText?: string | null;
  label?: string | null;
}

export interface PanelToolsProps<Entry> {
  groups?: readonly (readonly Tool[])[] | null;
  menu?: readonly Entry[] | null;
  popContextMenu?: boolean;
  onGroupAction?: (action: ToolAction) => void;
  onMenuAction?: (entry: Entry) => void;
}

/** The groups of tools with a bar between them, then the overflow menu. */
export function PanelTools<Entry extends PanelMenuEntry>({
  groups,
  menu,
  popContextMenu,
  onGroupAction,
  onMenuAction,
}: PanelToolsProps<Entry>) {
  // Empty groups go before the bars are placed: [[a], [], [b]] gets one bar, not two, and a
  // leading empty group does not leave a bar in front.
  const filledGroups = groups?.filter((group) => group.length > 0);
  return (
    <>
      {filledGroups?.map((group, position) => (
        <Fragment key={position}>
          {position > 0 && <ActionSeparator />}
          {group.map(({ componentClass: Component = ActionTool, ...tool }, index) =>
            tool.id === undefined ? null : <Component key={index} {...tool} onAction={onGroupAction} />,
          )}
        </Fragment>
      ))}
      {menu?.length ? (
        <ActionMenu
          values={menu}
          labels={menu.map((entry) => entry.menuText || entry.label)}
          popContextMenu={popContextMenu}
          onMenuAction={onMenuAction}
        />
      ) : null}
    </>
  );
}
