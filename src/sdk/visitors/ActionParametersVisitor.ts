import type * as wire from '@/sdk/wire';
import { JsonVisitor, type Visitable } from './JsonVisitor';

export class ActionParametersVisitor extends JsonVisitor<wire.ActionParameters> {
  constructor(value: Visitable) {
    super('ActionParametersVisitor', value, 'an ActionParameters');
  }

  // For documents and products that build on this; nothing here calls these.

  static visitTargetsValue(value: Visitable) {
    return new ActionParametersVisitor(value).visitTargetsValue();
  }

  visitTargetsValue() {
    return this._enclosedJsonObject.targets;
  }
}
