import { serviceFactory } from '@/core/zucore';
import { alert } from '@/device/alert';

export function promptLogout(onConfirm?: () => void, onCancel?: () => void) {
  const { title, msg, cancelBtn, confirmBtn } = serviceFactory.lang.mainMenu.logoutConfirmation;
  void alert.show(title, msg, [
    { text: cancelBtn, style: 'cancel', onPress: onCancel },
    { text: confirmBtn, onPress: onConfirm },
  ]);
}
