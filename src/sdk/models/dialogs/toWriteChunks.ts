import { LargeProperty } from '@/sdk/models/values/LargeProperty';
import type { PropertyValue } from '@/sdk/models/values/PropertyValue';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';

/** A multiple of four, so that each chunk can be decoded by itself. */
const CHUNK_LENGTH = 512 * 1024;

/** The requests that write a large value. No value is a deletion; one that was never read is unchanged and needs none. */
export function toWriteChunks(value: PropertyValue, definedContentType?: string): wire.WriteLargePropertyParameters[] {
  const content = value instanceof LargeProperty ? value : new LargeProperty(typeof value === 'string' ? value : '');
  if (content.hasMore) return [];
  const data = content.value ?? '';
  return Array.from({ length: Math.ceil(data.length / CHUNK_LENGTH) || 1 }, (_, index) => ({
    value: data.slice(index * CHUNK_LENGTH, (index + 1) * CHUNK_LENGTH),
    contentType: content.contentType || definedContentType,
    append: index > 0,
    type: TypeNames.WriteLargePropertyParametersTypeName,
  }));
}
