import { getDocumentAsync, type DocumentPickerAsset } from 'expo-document-picker';
import { File, Paths } from 'expo-file-system';
import { Platform } from 'react-native';
import { pickedContent } from '@/device/pickedContent';
import { systemScreens } from '@/device/systemWindow/systemScreens';
import { acceptDocuments } from './acceptDocuments';
import type { Documents } from './types';

const isAndroid = Platform.OS === 'android';

/** Android holds the bytes three times over while it turns them into text, and gives an app little memory for that. */
const largestMegabytes = isAndroid ? 50 : undefined;

let isOpen = false;

export const documents: Documents = {
  async pick({ mimeTypes, multiple }) {
    // The system refuses a second choice beside the first, which the second half of a double tap would ask for.
    if (isOpen) return undefined;
    isOpen = true;
    try {
      // Android's picker would copy the file while the screen stands still, until all of it has come from a cloud.
      const options = { type: mimeTypes, multiple, copyToCacheDirectory: !isAndroid };
      // An iPhone's picker closes before a cloud has sent the file.
      const { assets } = await pickedContent.prepare(systemScreens.during(getDocumentAsync(options)));
      return acceptDocuments(assets?.map(toDocument) ?? [], largestMegabytes);
    } finally {
      isOpen = false;
    }
  },
};

function toDocument({ uri, name, mimeType, size }: DocumentPickerAsset) {
  const file = new File(uri);
  const readBase64 = () => (isAndroid ? readBesideRequests(file) : file.base64());
  return { uri, name, type: mimeType ?? '', size: size ?? file.size, readBase64 };
}

let copies = 0;

/** Android reads files in the queue of the app's requests, and all of these would wait for a cloud. It copies beside them. */
async function readBesideRequests(file: File) {
  const copy = new File(Paths.cache, `picked${++copies}`);
  try {
    const source = await file.copy(copy, { overwrite: true }).then(
      // What comes as a mere stream leaves the copy empty.
      () => (copy.size ? copy : file),
      () => file,
    );
    return await source.base64();
  } finally {
    if (copy.exists) copy.delete();
  }
}
