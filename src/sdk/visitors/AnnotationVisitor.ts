import type * as wire from '../wire';
import { JsonVisitor, type Visitable } from './JsonVisitor';

export class AnnotationVisitor extends JsonVisitor<wire.Annotation> {
  constructor(value: Visitable) {
    super('AnnotationVisitor', value, 'an Annotation');
  }
}
