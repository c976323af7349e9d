import { observer } from 'mobx-react-lite';
import { ActionMenu } from '@/components/platform/panel/ActionMenu';
import { getPanelStyles } from '@/components/platform/panel/getPanelStyles';
import { constants, type UiStore } from '@/core/zucore';

/** The header's button for the menu that the dialog's form has published. */
export const DialogActionMenu = observer(function DialogActionMenu(props: { dialogId: string; uiStore: UiStore }) {
  const menu = props.uiStore.getValueForUIObject(props.dialogId, constants.ui.FORM_CONTROLS_PROPS);
  if (!menu?.menuItems?.length) return null;
  return (
    <ActionMenu
      values={menu.menuItems}
      labels={menu.menuItems.map(({ menuText }) => menuText)}
      onMenuAction={menu.onMenuAction}
      contextStyles={getPanelStyles().formControls.actionMenu}
    />
  );
});
