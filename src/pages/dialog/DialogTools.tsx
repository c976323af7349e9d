import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { constants, type PageCallbacks, rootStore } from '@/core/zucore';
import { getHeaderStyles } from '@/pages/shared/getHeaderStyles';
import { useNotificationBell } from '@/pages/shared/useNotificationBell';
import { DialogActionMenu } from './DialogActionMenu';

/** The right side of a dialog's header. It is as wide as the back button at least, which keeps the title in the middle. */
export const DialogTools = observer(function DialogTools({
  dialogId,
  onTransition,
  onError,
}: PageCallbacks & { dialogId: string }) {
  // A page that is covered while it waits for the server could not follow the answer.
  const isBusy = rootStore.uiStore.getValueForUIObject(dialogId, constants.ui.GLOBAL_SDK_BUSY);
  // A failed launch is addressed to the workbench page, where the user would find it only much later.
  const bell = useNotificationBell({ onTransition, onError: (error) => onError({ ...error, id: dialogId }) }, !isBusy);
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', minWidth: 45 }}>
      {bell && <ThemedButton {...bell} contextStyles={getHeaderStyles().drawerButton} />}
      <DialogActionMenu dialogId={dialogId} uiStore={rootStore.uiStore} />
    </View>
  );
});
