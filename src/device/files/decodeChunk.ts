import { toByteArray } from 'base64-js';

/** Each chunk is Base64 by itself. Line breaks and missing padding are forgiven. */
export function decodeChunk(chunk: string) {
  const text = chunk.replace(/\s/g, '');
  return toByteArray(text.padEnd(Math.ceil(text.length / 4) * 4, '=')) as Uint8Array<ArrayBuffer>;
}
