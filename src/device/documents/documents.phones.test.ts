/*
 * Runs `documents.pick` with the system's picker and the file system mocked, and with it the
 * waiting that `pickedContent` does for files still on their way. A mocked file's content is its
 * own URI, so a decoded read tells which file the bytes came from, and words such as "huge" or
 * "refused" in the URI choose how the file behaves. `mockReads` gathers the paths read across all
 * tests here. Where Android differs, the expectation depends on `Platform.OS`.
 */
import { getDocumentAsync } from 'expo-document-picker';
import { Platform } from 'react-native';
import { pause } from '@/device/basics';
import { pickedContent } from '@/device/pickedContent';
import { documents } from '.';

jest.unmock('.');
jest.mock('expo-document-picker');
const mockReads: string[] = [];
jest.mock('expo-file-system', () => ({
  Paths: { cache: 'file:///cache' },
  // An ordinary function, because `new` cannot call an arrow function. The object it returns takes
  // the place of `this`.
  File: function (...path: string[]) {
    const uri = path.join('/');
    const file = {
      content: uri,
      size: uri.includes('huge') ? 2 ** 30 : 4,
      exists: true,
      delete: () => {},
      copy: async (target: object) => {
        if (uri.includes('refused')) throw new Error('No room');
        // The copy takes on the source's content but keeps its own path: a read of it decodes to
        // the same text, while `mockReads` gets a different entry.
        Object.assign(target, { content: uri, size: uri.includes('stream') ? 0 : 4 });
      },
      base64: async () => {
        mockReads.push(uri);
        return btoa(file.content);
      },
    };
    return file;
  },
}));

function pick(assets: object[] | null) {
  jest.mocked(getDocumentAsync).mockResolvedValue({ assets } as never);
  return documents.pick({ mimeTypes: ['*/*'], multiple: false });
}

test('a file of which the system tells neither size nor type is measured and read', async () => {
  const [document] = (await pick([{ uri: 'file:///a', name: 'a.bin' }]))!;
  expect(document).toMatchObject({ name: 'a.bin', size: 4, type: 'application/octet-stream' });
  expect(atob(await document!.readBase64())).toBe('file:///a');
  await expect(pick([{ uri: 'file:///huge', name: 'film.mov' }])).rejects.toThrow('"film.mov" is too large');
});

test('the second half of a double tap neither fails nor disturbs the first', async () => {
  jest.mocked(getDocumentAsync).mockReset();
  jest.mocked(getDocumentAsync).mockResolvedValueOnce({ assets: [{ uri: 'file:///a', name: 'a.bin' }] } as never);
  // A second call of the picker would reject, so the `undefined` expected below shows that `pick`
  // returned before it got there.
  jest.mocked(getDocumentAsync).mockRejectedValue(new Error('Different document picking in progress'));
  const options = { mimeTypes: ['*/*'], multiple: false };
  const outcomes = await Promise.all([documents.pick(options), documents.pick(options)]);
  expect(outcomes).toMatchObject([[{ name: 'a.bin' }], undefined]);
});

test.each([
  { uri: 'content://cloud/document/1', isCopied: true },
  { uri: 'content://stream/document/1', isCopied: false },
  { uri: 'content://refused/document/1', isCopied: false },
])(
  'neither the screen nor the requests wait while Android gets $uri, if it can be copied',
  async ({ uri, isCopied }) => {
    const [document] = (await pick([{ uri, name: 'a.pdf', size: 4 }]))!;
    const options = expect.objectContaining({ copyToCacheDirectory: Platform.OS !== 'android' });
    expect(getDocumentAsync).toHaveBeenLastCalledWith(options);
    expect(atob(await document!.readBase64())).toBe(uri);
    // The last path read differs from the picked URI only when a copy was read. On Android the
    // "stream" copy stays empty and the "refused" one fails, so both fall back to the picked file.
    expect(mockReads.at(-1) !== uri).toBe(Platform.OS === 'android' && isCopied);
  },
);

test('a save waits for a file that a cloud is still sending after the picker has closed', async () => {
  const events: string[] = [];
  const read = () => pickedContent.prepare(pause(20).then(() => events.push('read')));
  const closed = pause(20).then(() => ({ assets: [{ uri: 'file:///a', name: 'a.pdf', size: 4 }] }));
  jest.mocked(getDocumentAsync).mockReturnValue(closed as never);
  void documents
    .pick({ mimeTypes: ['*/*'], multiple: false })
    .catch(() => undefined)
    .then(read);
  // This wait begins while the picker is still open. The read is registered only after `pick` has
  // settled, so work that is added meanwhile must be waited for too.
  await pickedContent.whenReady();
  events.push('saved');
  expect(events).toEqual(['read', 'saved']);
});

test.each([
  { fate: 'its cloud never sends', work: () => new Promise(() => {}), told: 'has not arrived yet' },
  { fate: 'the line has cut off', work: () => pause(20).then(() => Promise.reject('Gone')), told: 'could not be read' },
])('a save gives up a file that $fate, and then goes without it', async ({ work, told }) => {
  jest.useFakeTimers();
  pickedContent.prepare<unknown>(work()).catch(() => undefined);
  // The expectation is attached before the clock moves, so that the rejection has a handler when
  // it comes.
  const save = expect(pickedContent.whenReady()).rejects.toThrow(told);
  await jest.advanceTimersByTimeAsync(60_000);
  await save;
  await pickedContent.whenReady();
  jest.useRealTimers();
});

test('a cancel gives nothing', () => expect(pick(null)).resolves.toBeUndefined());

test('a file that would take up all the memory of an Android phone is refused there', async () => {
  const answer = pick([{ uri: 'file:///a', name: 'film.mov', size: 60 * 2 ** 20 }]);
  if (Platform.OS === 'android') await expect(answer).rejects.toThrow('can have at most 50 MB');
  else expect(await answer).toHaveLength(1);
});
