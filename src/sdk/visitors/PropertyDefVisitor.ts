import type * as wire from '@/sdk/wire';
import { JsonVisitor, type Visitable } from './JsonVisitor';

export class PropertyDefVisitor extends JsonVisitor<wire.PropertyDef> {
  constructor(value: Visitable) {
    super('PropertyDefVisitor', value, 'a PropertyDef');
  }

  visitCanCauseSideEffects() {
    return this._enclosedJsonObject.canCauseSideEffects;
  }

  visitContentType() {
    return this._enclosedJsonObject.contentType;
  }

  visitDisplayLength() {
    return this._enclosedJsonObject.displayLength;
  }

  visitFormat() {
    return this._enclosedJsonObject.format;
  }

  visitLength() {
    return this._enclosedJsonObject.length;
  }

  visitPropertyName() {
    return this._enclosedJsonObject.propertyName;
  }

  visitPropertyType() {
    return this._enclosedJsonObject.propertyType;
  }

  visitScale() {
    return this._enclosedJsonObject.scale;
  }

  visitSemanticType() {
    return this._enclosedJsonObject.semanticType;
  }

  visitType() {
    return this._enclosedJsonObject.type;
  }

  visitUpperCaseOnly() {
    return this._enclosedJsonObject.upperCaseOnly;
  }

  visitWriteAllowed() {
    return this._enclosedJsonObject.writeAllowed;
  }

  visitWriteEnabled() {
    return this._enclosedJsonObject.writeEnabled;
  }
}
