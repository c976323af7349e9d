import type { Choice } from './Choice';

export interface Suggestion<Data = unknown> extends Choice<Data> {
  /** Tells apart two items of the same text. */
  key: string;
  text: string;
}
