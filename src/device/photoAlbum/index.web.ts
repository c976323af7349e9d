/*
 * Saves a picture through a temporary file, which is deleted only after the request to open it has
 * resolved.
 */
import { files } from '@/device/files';
import type { PhotoAlbum } from './types';

export const photoAlbum: PhotoAlbum = {
  async add(name, data) {
    await files.writeEncodedChunkToFile(name, data, true);
    await files.requestOpenFile(name, 'image/png');
    await files.deleteFile(name);
    return true;
  },
};
