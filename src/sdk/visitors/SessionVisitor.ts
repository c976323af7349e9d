/*
 * Reads the ids of one session and can replace its own id, in place.
 */
import type * as wire from '@/sdk/wire';
import { JsonVisitor, type Visitable } from './JsonVisitor';

export class SessionVisitor extends JsonVisitor<wire.Session> {
  constructor(value: Visitable) {
    super('SessionVisitor', value, 'a Session');
  }

  // For documents and products that build on this; nothing here calls these.

  static visitUserId(value: Visitable) {
    return new SessionVisitor(value).visitUserId();
  }

  propagateSessionId(id: string) {
    // Changes this session object alone; dialogs that carry a `sessionId` are not touched from
    // here.
    this._enclosedJsonObject.id = id;
  }

  visitId() {
    return this._enclosedJsonObject.id;
  }

  visitTenantId() {
    return this._enclosedJsonObject.tenantId;
  }

  visitUserId() {
    return this._enclosedJsonObject.userId;
  }
}
