/*
 * Draws a labelled tool whose press opens a menu of actions. Choosing a row does not run the
 * action: it reports the tool's own id, with the chosen action as `defaultActionId`. The popup has
 * no trigger of its own and is opened through its ref, either at once or, on the first press, from
 * the Continue button of the instructions.
 */
import { useRef } from 'react';
import { ContextMenuItem, type MenuEntry } from '@/components/platform/popups/ContextMenuItem';
import { ContextMenuSeparator } from '@/components/platform/popups/ContextMenuSeparator';
import { PopupContextMenu, type PopupContextMenuHandle } from '@/components/platform/popups/PopupContextMenu';
import { alert } from '@/device/alert';
import { ActionTool, type ActionToolProps, LABEL_PLACEMENT_PRE } from './ActionTool';

export const SELECT_ACTION_ID = '#select';

export interface TapActions {
  currentTapActionId?: string | null;
  currentTapActionLabel?: string | null;
  defaultTapActionId?: string | null;
  defaultTapActionLabel?: string | null;
}

export interface TapActionToolProps extends ActionToolProps, TapActions {
  /** The actions that a tap on a row can be set to. */
  menu?: readonly MenuEntry[];
}

const INSTRUCTIONS =
  'Use this tool to select what happens when you tap a row.\n\n' +
  'NOTE: You are not executing the option now.  You are assigning a default tap action.';

/** The instructions show once after a start, whichever tool is pressed first. */
let hasInstructed = false;

/** Lets the user choose what a tap on a list's row does. */
export function TapActionTool(props: TapActionToolProps) {
  const {
    id = '',
    menu = [],
    currentTapActionId,
    currentTapActionLabel,
    defaultTapActionId,
    defaultTapActionLabel,
    onAction,
  } = props;
  const popup = useRef<PopupContextMenuHandle>(null);
  const showMenu = () => popup.current?.show();

  const handlePress = () => {
    if (hasInstructed) return showMenu();
    // Set before the alert is answered, so if it closes without Continue, the next press goes
    // straight to the menu.
    hasInstructed = true;
    void alert.show('Instructions', INSTRUCTIONS, [{ text: 'Continue', onPress: showMenu }]);
  };

  // A missing id becomes undefined because `ToolAction` does not admit null. Only the rows made
  // from a list need the key.
  const renderRow = (actionId?: string | null, text?: string | null, key?: number) => (
    <ContextMenuItem key={key} text={text} onPress={() => onAction?.({ id, defaultActionId: actionId ?? undefined })} />
  );
  // The current action gets a row of its own unless '(select)' or the default row already stands
  // for it: with the default 'open', a current 'close' adds a row and a current 'open' does not.
  const isOverridden =
    currentTapActionId && currentTapActionId !== SELECT_ACTION_ID && currentTapActionId !== defaultTapActionId;

  // In the tool below, `onAction` has to follow the spread props, or a press would report to the
  // owner instead of opening the menu. `labelPlacement` comes before them, so an owner can change
  // it.
  return (
    <>
      <PopupContextMenu ref={popup}>
        {renderRow(SELECT_ACTION_ID, '(select)')}
        {defaultTapActionId ? renderRow(defaultTapActionId, `(default) ${defaultTapActionLabel ?? ''}`) : null}
        {isOverridden ? renderRow(currentTapActionId, currentTapActionLabel) : null}
        <ContextMenuSeparator />
        {menu.map((entry, index) => renderRow(entry.id, entry.menuText, index))}
      </PopupContextMenu>
      <ActionTool labelPlacement={LABEL_PLACEMENT_PRE} {...props} toggleIcon={undefined} onAction={handlePress} />
    </>
  );
}
