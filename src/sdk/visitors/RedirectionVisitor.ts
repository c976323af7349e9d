/*
 * Reads and changes what redirections have in common: their id and the object they come from. The
 * referring setters go through one private method that creates that object when needed, while the
 * getters leave a missing one missing.
 */
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import { JsonVisitor, type Visitable } from './JsonVisitor';

export class RedirectionVisitor<Json extends wire.Redirection = wire.Redirection> extends JsonVisitor<Json> {
  /**
   * A subclass passes its own name for the error text. No kind is given, so the type tag is not
   * checked.
   */
  constructor(value: Visitable, name = 'RedirectionVisitor') {
    super(name, value);
  }

  visitId() {
    return this._enclosedJsonObject.id;
  }

  visitAndSetId(id: string) {
    this._enclosedJsonObject.id = id;
  }

  private source(): wire.ReferringObject {
    // The new object is also assigned to the redirection; otherwise the setters would write to an
    // object that nobody keeps.
    return (this._enclosedJsonObject.referringObject ??= { type: TypeNames.ReferringDialogTypeName });
  }

  // For documents and products that build on this; nothing here calls these.

  visitReferringObject() {
    return this._enclosedJsonObject.referringObject;
  }

  visitReferringDialogId() {
    return this._enclosedJsonObject.referringObject?.dialogId;
  }

  visitReferringDialogMode() {
    return this._enclosedJsonObject.referringObject?.dialogMode;
  }

  visitAndSetReferringDialogAlias(dialogAlias: string) {
    this.source().dialogAlias = dialogAlias;
  }

  visitAndSetReferringDialogId(dialogId: string) {
    this.source().dialogId = dialogId;
  }

  visitAndSetReferringDialogMode(dialogMode: wire.DialogMode) {
    this.source().dialogMode = dialogMode;
  }

  visitAndSetReferringDialogName(dialogName: string) {
    this.source().dialogName = dialogName;
  }
}
