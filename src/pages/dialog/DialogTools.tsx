import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { constants, type PageCallbacks, rootStore } from '@/core/zucore';
import { getHeaderStyles } from '@/pages/shared/getHeaderStyles';
import { useNotificationBell } from '@/pages/shared/useNotificationBell';
import { DialogActionMenu } from './DialogActionMenu';

interface Props extends PageCallbacks {
  dialogId: string;
  /** Shows neither bell nor menu. A notification that the user opens is acted on all the same. */
  isHidden?: boolean;
}

/** The right side of a dialog's header. It is as wide as the back button at least, which keeps the title in the middle. */
export const DialogTools = observer(function DialogTools({ dialogId, isHidden, onTransition, onError }: Props) {
  // A page that is covered while it waits for the server could not follow the answer.
  const isBusy = rootStore.uiStore.getValueForUIObject(dialogId, constants.ui.GLOBAL_SDK_BUSY);
  // A failed launch is addressed to the workbench page, where the user would find it only much later.
  const bell = useNotificationBell({ onTransition, onError: (error) => onError({ ...error, id: dialogId }) }, !isBusy);
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', minWidth: 45 }}>
      {!isHidden && bell && <ThemedButton {...bell} contextStyles={getHeaderStyles().drawerButton} />}
      {!isHidden && <DialogActionMenu dialogId={dialogId} uiStore={rootStore.uiStore} />}
    </View>
  );
});
