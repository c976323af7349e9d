/*
 * Tells whether a chunk being written is marked to be appended, as a plain read of the enclosed
 * object.
 */
import type * as wire from '@/sdk/wire';
import { JsonVisitor, type Visitable } from './JsonVisitor';

export class WriteLargePropertyParametersVisitor extends JsonVisitor<wire.WriteLargePropertyParameters> {
  constructor(value: Visitable) {
    super('WriteLargePropertyParametersVisitor', value);
  }

  visitAppend() {
    return this._enclosedJsonObject.append;
  }
}
