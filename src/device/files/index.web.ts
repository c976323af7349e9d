/*
 * Keeps the files in memory as lists of blobs, so they are gone when the page is reloaded, and
 * hands them over as downloads.
 */
import { decodeChunk } from './decodeChunk';
import { plainFileName } from './plainFileName';
import type { Files } from './types';

const stored = new Map<string, { parts: Blob[]; isComplete: boolean }>();

export const files: Files = {
  clearFiles: async () => stored.clear(),
  deleteFile: async (name) => void stored.delete(name),

  async writeEncodedChunkToFile(name, chunk, isLast) {
    const file = stored.get(name);
    // A complete or unknown file gets a new list, so the chunk after a last one replaces the old
    // content instead of adding to it.
    const parts = file && !file.isComplete ? file.parts : [];
    parts.push(new Blob([decodeChunk(chunk)]));
    stored.set(name, { parts, isComplete: isLast });
  },

  async renameFile(name, newName) {
    const file = stored.get(name);
    if (!file) throw new Error(`There is no file ${name}`);
    stored.set(newName, file);
    stored.delete(name);
  },

  async requestOpenFile(name, contentType) {
    const file = stored.get(name);
    if (!file) throw new Error(`There is no file ${name}`);
    const href = URL.createObjectURL(new Blob(file.parts, { type: contentType }));
    Object.assign(document.createElement('a'), { href, download: plainFileName(name) }).click();
    // The download may still be reading the blob after the click returns, so its URL stays valid
    // for a minute.
    setTimeout(() => URL.revokeObjectURL(href), 60_000);
  },
};
