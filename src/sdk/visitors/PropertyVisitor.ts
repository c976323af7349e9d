/*
 * Reads one property of a record in place, and wraps its annotations in visitors on request.
 */
import type * as wire from '@/sdk/wire';
import { AnnotationVisitor } from './AnnotationVisitor';
import { JsonVisitor, type Visitable } from './JsonVisitor';

export class PropertyVisitor extends JsonVisitor<wire.Property> {
  constructor(value: Visitable) {
    super('PropertyVisitor', value, 'a Property');
  }

  // For documents and products that build on this; nothing here calls these.

  *visitAnnotations() {
    // A missing or null list yields nothing. Each visitor is made only when the caller asks for
    // the next one.
    for (const annotation of this._enclosedJsonObject.annotations ?? []) yield new AnnotationVisitor(annotation);
  }

  format() {
    return this._enclosedJsonObject.format;
  }

  name() {
    return this._enclosedJsonObject.name;
  }

  type() {
    return this._enclosedJsonObject.type;
  }

  value() {
    return this._enclosedJsonObject.value;
  }
}
