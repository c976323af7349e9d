import type * as wire from '@/sdk/wire';
import { AnnotationVisitor } from './AnnotationVisitor';
import { JsonVisitor, type Visitable } from './JsonVisitor';

export class PropertyVisitor extends JsonVisitor<wire.Property> {
  constructor(value: Visitable) {
    super('PropertyVisitor', value, 'a Property');
  }

  *visitAnnotations() {
    for (const annotation of this._enclosedJsonObject.annotations ?? []) yield new AnnotationVisitor(annotation);
  }

  visitFormat() {
    return this._enclosedJsonObject.format;
  }

  visitName() {
    return this._enclosedJsonObject.name;
  }

  visitType() {
    return this._enclosedJsonObject.type;
  }

  visitValue() {
    return this._enclosedJsonObject.value;
  }
}
