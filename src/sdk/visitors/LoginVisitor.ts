import type * as wire from '@/sdk/wire';
import { JsonVisitor, type Visitable } from './JsonVisitor';

export class LoginVisitor extends JsonVisitor<wire.Login> {
  constructor(value: Visitable) {
    super('LoginVisitor', value, 'a Login');
  }

  // For documents and products that build on this; nothing here calls these.

  visitPassword() {
    return this._enclosedJsonObject.password;
  }

  visitUserId() {
    return this._enclosedJsonObject.userId;
  }
}
