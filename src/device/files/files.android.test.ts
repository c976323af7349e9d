/*
 * Opens a file with the file system and the intent launcher mocked, and checks which type reaches
 * Android's VIEW intent. Every mocked file exists, as `requestOpenFile` would otherwise throw
 * before it starts the intent.
 */
import { startActivityAsync } from 'expo-intent-launcher';
import { files } from '.';

jest.mock('expo-intent-launcher', () => ({ startActivityAsync: jest.fn() }));
jest.mock('expo-file-system', () => ({ Paths: {}, Directory: jest.fn(), File: jest.fn(() => ({ exists: true })) }));

test.each([
  ['application/pdf', 'application/pdf'],
  ['Application/PDF; charset=utf-8', 'application/pdf'],
  ['application/octet-stream', undefined],
  [undefined, undefined],
])('a file of the type %j is opened as %j, or else by its name', async (contentType, type) => {
  await files.requestOpenFile('Report.pdf', contentType);
  expect(startActivityAsync).toHaveBeenLastCalledWith('android.intent.action.VIEW', expect.objectContaining({ type }));
});
