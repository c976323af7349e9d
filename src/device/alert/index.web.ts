import type { View } from 'react-native';
import { element } from '@/device/browser/element';
import { focus } from '@/device/focus';
import { openLayers } from '@/device/layers/openLayers';
import type { Alert, AlertButton } from './types';
import { UNSEEN_MILLIS } from './unseenMillis';

export const alert: Alert = {
  show: (title, message = '', buttons = [{ text: 'OK' }]) =>
    new Promise((closed) => {
      const dialog = element('dialog', styles.dialog);
      // Not left to the dialog's "close" event, which may never come after a press that opens a tab.
      const answer = (button?: AlertButton) => {
        dialog.onclose = null;
        remove();
        // Its `close` would give a field the focus without the caret, and what is typed on would go nowhere.
        dialog.remove();
        returnFocus();
        closed();
        button?.onPress?.();
      };
      const dismiss = () => answer(buttons.find(({ style }) => style === 'cancel'));
      const shownAt = Date.now();
      const close = () => Date.now() - shownAt < UNSEEN_MILLIS || dismiss();
      const area = { current: dialog as unknown as View };
      // The browser draws it above all windows, also those that open later.
      const remove = openLayers.add({ place: Infinity, stack: dialog, close, area });
      const returnFocus = focus.moveInto(area.current);
      const buttonFor = (button: AlertButton) => {
        const look = `${styles.button};color:${colors[button.style ?? 'default']}`;
        return Object.assign(element('button', look, button.text), { onclick: () => answer(button) });
      };
      dialog.role = 'alertdialog';
      dialog.ariaLabel = title;
      dialog.tabIndex = -1;
      dialog.append(
        element('h2', styles.title, title),
        element('p', styles.message, message),
        element('div', styles.buttons, ...buttons.map(buttonFor)),
      );
      dialog.onclose = dismiss;
      document.body.append(dialog);
      dialog.showModal();
      // The browser has scrolled a long one to its first button, which the next space of somebody who is typing would press.
      dialog.scrollTop = 0;
      dialog.focus();
    }),
};

const colors = { default: '#1558a6', cancel: '#4a5561', destructive: '#b3261e' };

const styles = {
  dialog:
    'box-sizing:border-box;width:min(86vw,380px);padding:22px 22px 10px;border:0;border-radius:14px;' +
    'box-shadow:0 12px 40px #0005;color:#1c242c;font:15px/1.45 system-ui,sans-serif;outline:none',
  title: 'margin:0 0 8px;font-size:18px;font-weight:600',
  message: 'margin:0 0 12px;white-space:pre-wrap;overflow-wrap:anywhere',
  buttons:
    'position:sticky;bottom:-10px;display:flex;flex-wrap:wrap;justify-content:flex-end;gap:4px;margin-right:-10px;' +
    'padding-bottom:10px;margin-bottom:-10px;background:#fff',
  button:
    'min-height:44px;padding:0 14px;border:0;border-radius:8px;background:none;font:600 15px system-ui;cursor:pointer',
};
