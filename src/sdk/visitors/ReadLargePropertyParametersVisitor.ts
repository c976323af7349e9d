import type * as wire from '@/sdk/wire';
import { JsonVisitor, type Visitable } from './JsonVisitor';

export class ReadLargePropertyParametersVisitor extends JsonVisitor<wire.ReadLargePropertyParameters> {
  constructor(value: Visitable) {
    super('ReadLargePropertyParametersVisitor', value);
  }

  // For documents and products that build on this; nothing here calls these.

  static visitSequence(value: Visitable) {
    return new ReadLargePropertyParametersVisitor(value).visitSequence();
  }

  visitSequence() {
    return this._enclosedJsonObject.sequence;
  }
}
