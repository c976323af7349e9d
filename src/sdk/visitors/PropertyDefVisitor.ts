/*
 * Reads one property definition: every getter returns its member straight from the enclosed
 * object, so a later change to that object shows at the next call. Nothing is defaulted, and a
 * member that was left out comes back as undefined.
 */
import type * as wire from '@/sdk/wire';
import { JsonVisitor, type Visitable } from './JsonVisitor';

export class PropertyDefVisitor extends JsonVisitor<wire.PropertyDef> {
  constructor(value: Visitable) {
    // Naming the kind turns on the tag check: a value tagged "mokt.api.dialog.Property" fails
    // here, because only "mokt.api.dialog.PropertyDef" passes.
    super('PropertyDefVisitor', value, 'a PropertyDef');
  }

  // For documents and products that build on this; nothing here calls these.

  canCauseSideEffects() {
    return this._enclosedJsonObject.canCauseSideEffects;
  }

  contentType() {
    return this._enclosedJsonObject.contentType;
  }

  displayLength() {
    return this._enclosedJsonObject.displayLength;
  }

  format() {
    return this._enclosedJsonObject.format;
  }

  length() {
    return this._enclosedJsonObject.length;
  }

  propertyName() {
    return this._enclosedJsonObject.propertyName;
  }

  propertyType() {
    return this._enclosedJsonObject.propertyType;
  }

  scale() {
    return this._enclosedJsonObject.scale;
  }

  semanticType() {
    return this._enclosedJsonObject.semanticType;
  }

  type() {
    return this._enclosedJsonObject.type;
  }

  upperCaseOnly() {
    return this._enclosedJsonObject.upperCaseOnly;
  }

  writeAllowed() {
    return this._enclosedJsonObject.writeAllowed;
  }

  writeEnabled() {
    return this._enclosedJsonObject.writeEnabled;
  }
}
