import type * as wire from '@/sdk/wire';
import { JsonVisitor, type Visitable } from './JsonVisitor';

export class LargePropertyVisitor extends JsonVisitor<wire.LargeProperty> {
  constructor(value: Visitable) {
    super('LargePropertyVisitor', value);
  }

  // For documents and products that build on this; nothing here calls it.
  visitHasMore() {
    return this._enclosedJsonObject.hasMore;
  }
}
