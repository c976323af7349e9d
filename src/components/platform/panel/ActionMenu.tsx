/*
 * Draws a button that opens a popup menu with a row for each value, and hands the chosen value
 * itself, not its text, to `onMenuAction`. The menu opens by a press on its trigger, or through
 * its ref when `popContextMenu` is set.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { ThemedButton, type ThemedButtonProps } from '@/components/platform/buttons/ThemedButton';
import { ContextMenuItem } from '@/components/platform/popups/ContextMenuItem';
import { PopupContextMenu, type PopupContextMenuHandle } from '@/components/platform/popups/PopupContextMenu';
import { MenuSpec } from '@/core/uiHelper/MenuSpec';
import { getActionToolStyles } from './getActionToolStyles';

interface Props<Value> {
  values?: readonly Value[];
  /** The texts of the values that are no `MenuSpec`, by position. */
  labels?: readonly (string | null | undefined)[];
  onMenuAction?: (value: Value) => void;
  contextStyles?: { btnProps?: ThemedButtonProps };
  /** Opens the menu without a tap. */
  popContextMenu?: boolean;
}

export const ActionMenu = observer(function ActionMenu<Value>({
  values = [],
  labels = [],
  onMenuAction,
  contextStyles,
  popContextMenu,
}: Props<Value>) {
  const menu = useRef<PopupContextMenuHandle>(null);
  // There is no dependency list, so each render with the flag set asks the menu to show, not just
  // the one in which it turned true.
  useEffect(() => {
    if (popContextMenu) menu.current?.show();
  });

  // The spread is shallow: a caller that gives its own `contextStyles` replaces the default ones
  // whole.
  const trigger = <ThemedButton {...getActionToolStyles().actionMenu.btnProps} {...contextStyles?.btnProps} />;
  return (
    <PopupContextMenu ref={menu} TriggerComponent={trigger}>
      {values.map((value, index) => {
        const choose = () => onMenuAction?.(value);
        // The class decides, so a copy made by spreading a `MenuSpec` takes the other path and
        // needs a label; an empty label falls back to `String(value)`.
        if (value instanceof MenuSpec) return ContextMenuItem.asMenuItem(value, choose);
        return <ContextMenuItem key={index} text={labels[index] || String(value)} onPress={choose} />;
      })}
    </PopupContextMenu>
  );
});
