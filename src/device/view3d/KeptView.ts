import type { Look } from './state/Camera';
import type { Arrangement } from './state/OpenModel';
import type { ModelContent, ModelSource } from './state/Stage';

interface Remains {
  source: ModelSource;
  arrangement: Arrangement;
  look: Look;
  /** None once the memory was needed. */
  content?: ModelContent;
}

/** What a view leaves to the next one in its place: its last model, and how that was looked at. */
export class KeptView {
  /** The one that holds a model's content: there is memory for one at a time. */
  private static holder?: KeptView;
  private remains?: Remains;
  private hasEnded = false;
  private readonly savesBefore = new WeakMap<ModelContent, number>();

  /** `countSaves` tells how often something was saved that may have changed the model. */
  constructor(private readonly countSaves = () => 0) {}

  async fetch(load: () => Promise<ModelContent>) {
    const saves = this.countSaves();
    const content = await load();
    this.savesBefore.set(content, saves);
    return content;
  }

  isOutdated(content: ModelContent) {
    return this.savesBefore.get(content) !== this.countSaves();
  }

  leave(remains: Remains) {
    if (this.hasEnded) return;
    KeptView.freeMemory();
    KeptView.holder = this;
    this.remains = remains;
  }

  /** Gives what was left of this model. What is held of any other makes room for it. */
  take(source: ModelSource) {
    const { remains } = this;
    KeptView.freeMemory();
    return remains && addressOf(remains.source) === addressOf(source) ? remains : undefined;
  }

  /** No view will come here any more. */
  end() {
    this.hasEnded = true;
    this.remains = undefined;
  }

  private static freeMemory() {
    const { holder } = KeptView;
    if (holder?.remains) holder.remains = { ...holder.remains, content: undefined };
    KeptView.holder = undefined;
  }
}

/** The token says who fetches the model, not which one it is. */
const addressOf = ({ url, type, matrix }: ModelSource) => JSON.stringify([url, type, matrix]);
