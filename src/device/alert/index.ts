import { Alert as PlatformAlert } from 'react-native';
import { onceInFront } from '@/device/onceInFront';
import type { Alert, AlertButton } from './types';

/** The first is on show. Android would take it away for the next one, before anybody has read it. */
const alerts: (() => void)[] = [];

export const alert: Alert = {
  show: (title, message, buttons = [{ text: 'OK' }]) =>
    new Promise((closed) => {
      const answer = (button?: AlertButton) => () => {
        closed();
        alerts.shift();
        if (alerts[0]) onceInFront(alerts[0]);
        button?.onPress?.();
      };
      alerts.push(() =>
        PlatformAlert.alert(
          title,
          message,
          buttons.map((button) => ({ ...button, onPress: answer(button) })),
          // Without these two, Android's back button would close the alert and never answer.
          { cancelable: true, onDismiss: answer(buttons.find(({ style }) => style === 'cancel')) },
        ),
      );
      if (alerts.length === 1) onceInFront(alerts[0]!);
    }),
};
