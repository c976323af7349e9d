import { fromByteArray, toByteArray } from 'base64-js';
import { LargeProperty } from '@/sdk/models/values/LargeProperty';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';

export type ChunkReader = (
  parameters: wire.ReadLargePropertyParameters,
) => Promise<Partial<Omit<wire.LargeProperty, 'type'>>>;

/** Takes one chunk as Base64; the next is asked for when it has completed. */
export type StreamConsumer = (chunk: { value: string; done: boolean }) => unknown;

const MAX_CHUNK_BYTES = 384 * 1024;

/** With a consumer the content goes to it alone, so that a big file is never in memory as a whole. */
export async function readInChunks(readChunk: ChunkReader, consumer?: StreamConsumer) {
  const chunks: string[] = [];
  let contentType: string | undefined;
  for (let sequence = 0, done = false; !done; sequence++) {
    const chunk = await readChunk({ sequence, maxBytes: MAX_CHUNK_BYTES, type: TypeNames.ReadLargePropertyParameters });
    const value = chunk.value ?? '';
    done = !chunk.hasMore;
    contentType ||= chunk.contentType;
    if (consumer) await consumer({ value, done });
    else chunks.push(value);
  }
  return new LargeProperty(consumer ? null : joinBase64(chunks), contentType);
}

/** Each chunk is encoded by itself, so the texts can be joined only while none but the last is padded. */
function joinBase64(chunks: string[]) {
  if (chunks.slice(0, -1).every((chunk) => chunk.length % 4 === 0 && !chunk.endsWith('='))) return chunks.join('');
  const pieces = chunks.map((chunk) => toByteArray(chunk.padEnd(Math.ceil(chunk.length / 4) * 4, '=')));
  const bytes = new Uint8Array(pieces.reduce((length, piece) => length + piece.length, 0));
  let offset = 0;
  for (const piece of pieces) {
    bytes.set(piece, offset);
    offset += piece.length;
  }
  return fromByteArray(bytes);
}
