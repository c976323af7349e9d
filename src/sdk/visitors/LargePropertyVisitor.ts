import type * as wire from '../wire';
import { JsonVisitor, type Visitable } from './JsonVisitor';

export class LargePropertyVisitor extends JsonVisitor<wire.LargeProperty> {
  constructor(value: Visitable) {
    super('LargePropertyVisitor', value);
  }

  visitHasMore() {
    return this._enclosedJsonObject.hasMore;
  }
}
