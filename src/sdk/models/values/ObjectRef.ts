import { TypeNames } from '@/sdk/TypeNames';

/** A value that points at another business object. */
export class ObjectRef {
  readonly type = TypeNames.ObjectRefTypeName;

  constructor(
    readonly objectId = '',
    readonly description = '',
  ) {}

  toString() {
    return this.description || this.objectId;
  }
}
