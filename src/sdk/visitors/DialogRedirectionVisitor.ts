import { TypeNames } from '@/sdk/TypeNames';
import { Base64 } from '@/sdk/values/Base64';
import type * as wire from '@/sdk/wire';
import type { Visitable } from './JsonVisitor';
import { RedirectionVisitor } from './RedirectionVisitor';

/** The offline briefcase stores answers under the ids derived here, so their form must not change. */
export class DialogRedirectionVisitor extends RedirectionVisitor<wire.DialogRedirection> {
  constructor(value: Visitable) {
    super(value, 'DialogRedirectionVisitor');
  }

  static propagateDialogId(value: Visitable, id: string) {
    return new DialogRedirectionVisitor(value).propagateDialogId(id);
  }

  static visitId(value: Visitable) {
    return new DialogRedirectionVisitor(value).visitId();
  }

  propagateDialogId(id: string) {
    this.visitAndSetId(id);
    this.visitAndSetDialogId(id);
  }

  propagateTenantIdAndSessionId(tenantId: string, sessionId: string) {
    Object.assign(this._enclosedJsonObject, { tenantId, sessionId });
  }

  visitDialogId() {
    return this._enclosedJsonObject.dialogId;
  }

  visitAndSetDialogId(dialogId: string) {
    this._enclosedJsonObject.dialogId = dialogId;
  }

  visitDialogName() {
    return this._enclosedJsonObject.dialogName;
  }

  // For documents and products that build on this; nothing here calls these.

  static propagateTenantIdAndSessionId(value: Visitable, tenantId: string, sessionId: string) {
    return new DialogRedirectionVisitor(value).propagateTenantIdAndSessionId(tenantId, sessionId);
  }

  deriveDialogIdsFromDialogNameAndRecordId() {
    const name = this.requireDialogName();
    const { referringObject: source, recordId } = this._enclosedJsonObject;
    if (source?.type !== TypeNames.ReferringDialogTypeName) return this.propagateDialogId(name);
    if (source.dialogName) source.dialogId = source.dialogName;
    this.propagateDialogId(recordId && recordId !== 'null' ? `${name}@${Base64.encodeUrlSafeString(recordId)}` : name);
  }

  deriveDialogIdsFromDialogNameAndSuffix(suffix?: string | null) {
    const name = this.requireDialogName();
    this.propagateDialogId(suffix ? `${name}$${suffix}` : name);
  }

  visitAndSetDialogName(dialogName: string) {
    this._enclosedJsonObject.dialogName = dialogName;
  }

  visitRecordId() {
    return this._enclosedJsonObject.recordId;
  }

  visitAndSetRecordId(recordId: string) {
    this._enclosedJsonObject.recordId = recordId;
  }

  private requireDialogName() {
    const name = this.visitDialogName();
    if (!name) throw new Error('Cannot propagate dialog name -- dialog name not found');
    return name;
  }
}
