import { alert } from '@/device/alert';
import { serviceFactory } from './serviceFactory';

/** Safari opens a tab only for a press, and the user's no longer counts once the server has answered. */
export function askToOpen(address: string, open: () => void) {
  const { dialog, generic } = serviceFactory.lang;
  // What follows may be a key, and the next user may be the one who is asked.
  const [page] = address.split(/[?#]/);
  void alert.show(dialog.openAddressTitle, page, [
    { text: generic.cancel, style: 'cancel' },
    { text: generic.continue, onPress: open },
  ]);
}
