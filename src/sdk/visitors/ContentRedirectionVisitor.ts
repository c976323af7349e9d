import type * as wire from '@/sdk/wire';
import type { Visitable } from './JsonVisitor';
import { RedirectionVisitor } from './RedirectionVisitor';

export class ContentRedirectionVisitor extends RedirectionVisitor<wire.ContentRedirection> {
  constructor(value: Visitable) {
    super(value, 'ContentRedirectionVisitor');
  }
}
