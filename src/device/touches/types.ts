import type { GestureResponderEvent } from 'react-native';

export interface Touches {
  /** Keeps the event's fingers reporting to its responder, even if what they rest on goes away. Gives the way to stop. */
  follow(event: GestureResponderEvent): () => void;
}
