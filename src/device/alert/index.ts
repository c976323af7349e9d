import { Alert as PlatformAlert, AppState } from 'react-native';
import type { Alert, AlertButton } from './types';

export const alert: Alert = {
  show: (title, message, buttons = [{ text: 'OK' }]) =>
    new Promise((closed) => {
      const answer = (button?: AlertButton) => () => {
        closed();
        button?.onPress?.();
      };
      onceInFront(() =>
        PlatformAlert.alert(
          title,
          message,
          buttons.map((button) => ({ ...button, onPress: answer(button) })),
          // Without these two, Android's back button would close the alert and never answer.
          { cancelable: true, onDismiss: answer(buttons.find(({ style }) => style === 'cancel')) },
        ),
      );
    }),
};

/** Android drops an alert that comes while the user is in another app, and never answers it. */
function onceInFront(show: () => void) {
  if (AppState.currentState !== 'background') return show();
  const returns = AppState.addEventListener('change', (state) => {
    if (state !== 'active') return;
    returns.remove();
    show();
  });
}
