import { Buffer } from 'node:buffer';
import type * as wire from '../../src/sdk/wire';
import { tag } from '../tag';

/** The bytes of a picture, a signature or a file. */
export class Content {
  constructor(
    readonly bytes: Buffer,
    readonly contentType: string,
    readonly chunkSize = 32_768,
  ) {}

  static ofText(text: string, contentType = 'text/plain', chunkSize?: number) {
    return new Content(Buffer.from(text), contentType, chunkSize);
  }

  /** Chunks count from 0, and each is encoded by itself. */
  chunk(sequence: number): wire.LargeProperty {
    const end = (sequence + 1) * this.chunkSize;
    return {
      type: tag('LargeProperty'),
      value: this.bytes.subarray(end - this.chunkSize, end).toString('base64'),
      hasMore: end < this.bytes.length,
      contentType: this.contentType,
    };
  }
}
