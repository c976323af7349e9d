/*
 * Translates the extended actions of a view into tools for its panel's header: choosing the tap
 * action, selecting several rows, and expanding the view. Each is looked up by its id and added
 * only if the view can use it, and the order of the checks is the order on the screen. Icons,
 * labels and spoken names follow the state that the action or the view carries.
 */
import { rootStore } from '@/core/stores/rootStore';
import type { MenuSpec } from '@/core/uiHelper/MenuSpec';
import { TypeNames } from '@/sdk';
import type { Tool } from './PanelTools';
import { SELECT_ACTION_ID, type TapActions, TapActionTool } from './TapActionTool';

/** An action that the client performs by itself. */
export interface ExtendedAction extends TapActions {
  id: string;
  isSelectMode?: boolean;
}

export interface PanelView {
  menu?: readonly MenuSpec[];
  xMenu?: readonly ExtendedAction[];
  viewType?: string;
  isExpanded?: boolean;
  /** The form has other views too, so this one can be expanded. */
  showFormTools?: boolean;
}

/** The tools that a view's extended actions give its panel. */
export function getPanelToolGroup({ menu = [], xMenu = [], viewType, isExpanded, showFormTools }: PanelView): Tool[] {
  const theme = rootStore.themeStore.getSanitizedTheme();
  const iconStyles = { color: theme.actionIconColor, fontSize: theme.actionIconSize };
  // Gives the first match, so a second action with the same id has no effect.
  const find = (id: string) => xMenu.find((action) => action.id === id);
  const isList = viewType === TypeNames.ListTypeName;
  const tools: Tool[] = [];

  const tap = find('#changeDefaultAction');
  // Only entries that need a selected row can be set as a row's tap action. With fewer than two of
  // them there is nothing to choose, and the tool is left out.
  const rowActions = menu.filter((entry) => entry.selectionRequired);
  if (isList && tap && rowActions.length > 1) {
    tools.push({
      ...tap,
      componentClass: TapActionTool,
      menu: rowActions,
      icon: 'menu-down',
      iconStyles,
      label: `Tap: ${nameTapAction(tap)}`,
    });
  }

  const select = find('#toggleSelectMode');
  if (isList && select) {
    const icon = select.isSelectMode ? 'checkbox-multiple-marked' : 'checkbox-multiple-blank-outline';
    tools.push({
      ...select,
      icon,
      iconStyles,
      accessibleName: select.isSelectMode ? 'End selecting' : 'Select several',
    });
  }

  // Depends on the form and not on the view type, so a list can have it too. Without `iconStyles`
  // it takes the colour of the tool labels.
  const expand = find('#toggleExpand');
  if (showFormTools && expand) {
    const icon = isExpanded ? 'arrow-collapse-all' : 'arrow-expand-all';
    tools.push({ ...expand, icon, accessibleName: isExpanded ? 'Collapse view' : 'Expand view' });
  }
  return tools;
}

function nameTapAction({ currentTapActionId, currentTapActionLabel, defaultTapActionLabel }: TapActions) {
  // The current label 'Close' gives 'Close'. Without one, the current id '#select' makes the
  // middle part false and gives '(select)', while no current id at all gives the default label, if
  // there is one.
  return currentTapActionLabel || (currentTapActionId !== SELECT_ACTION_ID && defaultTapActionLabel) || '(select)';
}
