/*
 * Asks the user to confirm a logout and calls back according to the answer. The logout itself is
 * left to `onConfirm`.
 */
import { defaultPromiseHandler, serviceFactory } from '@/core/zucore';
import { alert } from '@/device/alert';
import { push } from '@/device/push';

export function promptLogout(onConfirm?: () => void, onCancel?: () => void) {
  const confirm = () => {
    // Whoever takes the phone next would read them.
    void defaultPromiseHandler(push.dismissAll());
    // The dismissal may still be running here, as the logout does not wait for it.
    onConfirm?.();
  };
  const { title, msg, cancelBtn, confirmBtn } = serviceFactory.lang.mainMenu.logoutConfirmation;
  void alert.show(title, msg, [
    { text: cancelBtn, style: 'cancel', onPress: onCancel },
    { text: confirmBtn, onPress: confirm },
  ]);
}
