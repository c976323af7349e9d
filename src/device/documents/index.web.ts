/*
 * Lets the user choose files in the browser and wraps each as a document that is read only on
 * demand. No limit is passed on, so the default of 100 MB applies.
 */
import { chooseFiles } from '@/device/browser/chooseFiles';
import { readBase64 } from '@/device/browser/readBase64';
import { acceptDocuments } from './acceptDocuments';
import type { Documents } from './types';

export const documents: Documents = {
  async pick({ mimeTypes, multiple }) {
    const files = await chooseFiles({ accept: mimeTypes.includes('*/*') ? '' : mimeTypes.join(','), multiple });
    return acceptDocuments(files.map(toDocument));
  },
};

const toDocument = (file: File) => ({
  uri: URL.createObjectURL(file),
  name: file.name,
  type: file.type,
  size: file.size,
  readBase64: () => readBase64(file),
});
