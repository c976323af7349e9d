import { TypeNames } from '@/sdk/TypeNames';

/** A picture, file or signature. Inside a record it only says that there is content, which `readLargeProperty` fetches. */
export class LargeProperty {
  readonly type = TypeNames.LargePropertyTypeName;

  constructor(
    /** The content, or one chunk of it, as Base64. */
    readonly value: string | null = null,
    readonly contentType?: string,
    readonly hasMore = false,
  ) {}

  get isLoaded() {
    return this.value !== null && !this.hasMore;
  }

  get encodedData() {
    return this.value ?? undefined;
  }

  toUrl() {
    return this.value ? `data:${this.contentType || 'image/png'};base64,${this.value}` : '';
  }
}
