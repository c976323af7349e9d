import type * as wire from '@/sdk/wire';
import { JsonVisitor, type Visitable } from './JsonVisitor';

export class DialogVisitor extends JsonVisitor<wire.Dialog> {
  constructor(value: Visitable) {
    super('DialogVisitor', value);
  }

  visitId() {
    return this._enclosedJsonObject.id;
  }

  visitAndSetId(id: string) {
    this._enclosedJsonObject.id = id;
  }

  visitChildAtNameAndSetId(dialogName: string, id: string) {
    const child = this._enclosedJsonObject.children?.find((dialog) => dialog.dialogName === dialogName);
    if (child) child.id = id;
  }

  propagateTenantIdAndSessionId(tenantId: string, sessionId: string) {
    Object.assign(this._enclosedJsonObject, { tenantId, sessionId });
    for (const child of this._enclosedJsonObject.children ?? [])
      new DialogVisitor(child).propagateTenantIdAndSessionId(tenantId, sessionId);
  }
}
