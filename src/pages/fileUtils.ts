import { files } from '@/device/files';

/** A piece of content as Base64 text. */
interface ContentChunk {
  value: string;
  done: boolean;
}

/** The files that the server delivers: stored chunk by chunk, then handed to another app. */
export const fileUtils = {
  ...files,
  getStreamConsumer: (name: string) => (chunk: ContentChunk) =>
    files.writeEncodedChunkToFile(name, chunk.value, chunk.done),
};
