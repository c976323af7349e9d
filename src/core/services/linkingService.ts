/*
 * Opens addresses and hands incoming links to the subscribers whose pattern is found in them. The
 * list is replaced on each change, so a callback may unsubscribe while a link is still going
 * round.
 */
import { addresses } from '@/device/addresses';
import { signIn } from '@/device/signIn';
import { Log } from '@/sdk';

interface Subscriber {
  id: string;
  urlRegEx: RegExp | string;
  callback: (url: string) => void;
}

let subscribers: Subscriber[] = [];

signIn.onIncomingLink((url) => {
  for (const { urlRegEx, callback } of subscribers) if (url.search(urlRegEx) >= 0) callback(url);
});

export const linkingService = {
  openUrl(url: string) {
    addresses.open(url).catch(() => Log.warn('An address could not be opened'));
  },

  subscribe(id: string, urlRegEx: Subscriber['urlRegEx'], callback: Subscriber['callback']) {
    // A second subscription under the same id replaces the first.
    linkingService.unsubscribe(id);
    subscribers = [...subscribers, { id, urlRegEx, callback }];
  },

  unsubscribe(id: string) {
    subscribers = subscribers.filter((subscriber) => subscriber.id !== id);
  },
};
