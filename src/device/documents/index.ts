import { getDocumentAsync, type DocumentPickerAsset } from 'expo-document-picker';
import { File } from 'expo-file-system';
import { Platform } from 'react-native';
import { systemScreens } from '@/device/systemWindow/systemScreens';
import { acceptDocuments } from './acceptDocuments';
import type { Documents } from './types';

/** Android holds the bytes three times over while it turns them into text, and gives an app little memory for that. */
const largestMegabytes = Platform.OS === 'android' ? 50 : undefined;

let isOpen = false;

export const documents: Documents = {
  async pick({ mimeTypes, multiple }) {
    // The system refuses a second choice beside the first, which the second half of a double tap would ask for.
    if (isOpen) return undefined;
    isOpen = true;
    try {
      const { assets } = await systemScreens.during(getDocumentAsync({ type: mimeTypes, multiple }));
      return acceptDocuments(assets?.map(toDocument) ?? [], largestMegabytes);
    } finally {
      isOpen = false;
    }
  },
};

function toDocument({ uri, name, mimeType, size }: DocumentPickerAsset) {
  const file = new File(uri);
  return { uri, name, type: mimeType ?? '', size: size ?? file.size, readBase64: () => file.base64() };
}
