import { Alert as PlatformAlert, Platform } from 'react-native';
import { onceInFront } from '@/device/onceInFront';
import type { Alert, AlertButton } from './types';
import { UNSEEN_MILLIS } from './unseenMillis';

const isAndroid = Platform.OS === 'android';

interface OpenAlert {
  words: string;
  open: () => void;
  cancel: () => void;
}

/** The latest is on show. Android takes an alert away for the next one, unread, so each comes again after that. */
const unanswered: OpenAlert[] = [];
let timesOpened = 0;

export const alert: Alert = {
  show: (title, message, buttons = [{ text: 'OK' }]) =>
    new Promise((closed) => {
      const answer = (button?: AlertButton) => () => {
        const place = unanswered.indexOf(own);
        if (place < 0) return;
        unanswered.splice(place, 1);
        closed();
        button?.onPress?.();
      };
      const cancel = answer(buttons.find(({ style }) => style === 'cancel'));
      const open = () => {
        if (!unanswered.includes(own)) return;
        const turn = ++timesOpened;
        const shownAt = Date.now();
        const andGoOn = (end: () => void) => () => {
          end();
          const next = unanswered.at(-1);
          if (next && turn === timesOpened && isAndroid) onceInFront(next.open);
        };
        PlatformAlert.alert(
          title,
          message,
          buttons.map((button) => ({ ...button, onPress: andGoOn(answer(button)) })),
          // Without these two, Android's back button would close the alert and never answer.
          {
            cancelable: true,
            onDismiss() {
              if (turn !== timesOpened) return;
              if (Date.now() - shownAt < UNSEEN_MILLIS) onceInFront(open);
              else andGoOn(cancel)();
            },
          },
        );
      };
      const own = { words: JSON.stringify([title, message]), open, cancel };
      // The second half of a double press may come before anything shows. Only one of the two is to come again.
      if (isAndroid) unanswered.find(({ words }) => words === own.words)?.cancel();
      unanswered.push(own);
      onceInFront(open);
    }),
};
