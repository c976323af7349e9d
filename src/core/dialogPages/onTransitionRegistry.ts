import { serviceFactory } from '@/core/services/serviceFactory';
import { Log, type Redirection } from '@/sdk';

/** Answers null when it took the redirection, else the redirection itself. */
type TransitionHandler = (redirection: Redirection) => Redirection | null;

let subscriber: { name: string; handler: TransitionHandler } | undefined;

/** Holds the one component that may take a redirection before the route handler acts on it. */
export const onTransitionRegistry = {
  /** Replaces the current subscriber. */
  subscribe(name: string, handler: TransitionHandler) {
    if (subscriber && subscriber.name !== name) {
      Log.warn(`${serviceFactory.lang.errors.onTransitionRegistryMessage} ${subscriber.name}`);
    }
    subscriber = { name, handler };
  },

  unsubscribe() {
    subscriber = undefined;
  },

  notify(redirection: Redirection) {
    return subscriber ? subscriber.handler(redirection) : redirection;
  },
};
