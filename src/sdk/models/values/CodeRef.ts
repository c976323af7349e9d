import { TypeNames } from '@/sdk/TypeNames';

/** A coded value: shown by its description, told apart by its code. */
export class CodeRef {
  readonly type = TypeNames.CodeRefTypeName;

  constructor(
    readonly code = '',
    readonly description = '',
  ) {}

  toString() {
    return this.description || this.code;
  }
}
