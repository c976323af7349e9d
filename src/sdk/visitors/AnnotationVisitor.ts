import type * as wire from '@/sdk/wire';
import { JsonVisitor, type Visitable } from './JsonVisitor';

export class AnnotationVisitor extends JsonVisitor<wire.Annotation> {
  constructor(value: Visitable) {
    super('AnnotationVisitor', value, 'an Annotation');
  }
}
