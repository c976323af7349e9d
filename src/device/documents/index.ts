import { getDocumentAsync, type DocumentPickerAsset } from 'expo-document-picker';
import { File } from 'expo-file-system';
import { acceptDocuments } from './acceptDocuments';
import type { Documents } from './types';

export const documents: Documents = {
  async pick({ mimeTypes, multiple }) {
    const { assets } = await getDocumentAsync({ type: mimeTypes, multiple });
    return acceptDocuments(assets?.map(toDocument) ?? []);
  },
};

function toDocument({ uri, name, mimeType, size }: DocumentPickerAsset) {
  const file = new File(uri);
  return { uri, name, type: mimeType ?? '', size: size ?? file.size, readBase64: () => file.base64() };
}
