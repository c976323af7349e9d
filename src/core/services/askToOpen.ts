import { alert } from '@/device/alert';
import { serviceFactory } from './serviceFactory';

/** Safari opens a tab only for a press, and the user's no longer counts once the server has answered. */
export function askToOpen(address: string, open: () => void) {
  const { dialog, generic } = serviceFactory.lang;
  void alert.show(dialog.openAddressTitle, address, [
    { text: generic.cancel, style: 'cancel' },
    { text: generic.continue, onPress: open },
  ]);
}
