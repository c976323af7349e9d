import { Alert as PlatformAlert } from 'react-native';
import type { Alert } from './types';

export const alert: Alert = {
  show: (title, message, buttons = [{ text: 'OK' }]) =>
    new Promise((closed) =>
      PlatformAlert.alert(
        title,
        message,
        buttons.map((button) => ({
          ...button,
          onPress() {
            closed();
            button.onPress?.();
          },
        })),
        // Without these two, Android's back button would close the alert and never answer.
        { cancelable: true, onDismiss: closed },
      ),
    ),
};
