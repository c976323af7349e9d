/*
 * Gathers Base64 chunks into files of one cache folder and hands a finished file to another app.
 * `unfinished` holds the names whose last chunk is still to come and decides whether a chunk
 * begins a file or continues it. It lives in memory only, so after a restart the next chunk begins
 * its file anew.
 */
import { Directory, File, Paths } from 'expo-file-system';
import { startActivityAsync } from 'expo-intent-launcher';
import { shareAsync } from 'expo-sharing';
import { Platform } from 'react-native';
import { onceInFront } from '@/device/onceInFront';
import { systemScreens } from '@/device/systemWindow/systemScreens';
import { decodeChunk } from './decodeChunk';
import { plainFileName } from './plainFileName';
import type { Files } from './types';

const unfinished = new Set<string>();
const GRANT_READ_PERMISSION = 1;

export const files: Files = {
  async clearFiles() {
    unfinished.clear();
    if (folder().exists) folder().delete();
  },

  async deleteFile(name) {
    unfinished.delete(name);
    if (fileOf(name).exists) fileOf(name).delete();
  },

  async writeEncodedChunkToFile(name, chunk, isLast) {
    const file = fileOf(name);
    // Only a first chunk creates the file, emptying an older one of that name. Later chunks are
    // appended as they come, so they must arrive in order.
    if (!unfinished.has(name)) file.create({ overwrite: true, intermediates: true });
    file.write(decodeChunk(chunk), { append: true });
    if (isLast) unfinished.delete(name);
    else unfinished.add(name);
  },

  async renameFile(name, newName) {
    await fileOf(name).move(fileOf(newName), { overwrite: true });
  },

  async requestOpenFile(name, contentType) {
    await new Promise<void>(onceInFront);
    const file = fileOf(name);
    if (!file.exists) throw new Error(`There is no file ${name}`);
    if (Platform.OS !== 'android') return systemScreens.during(shareAsync(file.uri, { mimeType: contentType }));
    // The file lies in the app's private cache, so the other app gets a content URI and, through
    // the flag, leave to read it.
    await startActivityAsync('android.intent.action.VIEW', {
      data: file.contentUri,
      type: tellingType(contentType),
      flags: GRANT_READ_PERMISSION,
    });
  },
};

/**
 * Android finds no program for "application/pdf; charset=utf-8", nor for a type that fits any file. Without one it goes by
 * the file's name.
 */
function tellingType(contentType?: string | null) {
  const type = contentType?.split(';')[0]?.trim().toLowerCase();
  return type?.includes('/') && !type.endsWith('/octet-stream') ? type : undefined;
}

const folder = () => new Directory(Paths.cache, 'content');
const fileOf = (name: string) => new File(folder(), plainFileName(name));
