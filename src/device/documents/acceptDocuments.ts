import type { PickedDocument } from './types';

/** A file is held in memory, as text, until it is sent. */
const largestFileMegabytes = 100;

/** What a pick gives for the files that the system's dialog answered with. */
export function acceptDocuments(chosen: PickedDocument[]) {
  const tooLarge = chosen.find(({ size }) => size > largestFileMegabytes * 1024 * 1024);
  if (tooLarge) throw new Error(`"${tooLarge.name}" is too large. A file can have at most ${largestFileMegabytes} MB.`);
  if (!chosen.length) return undefined;
  return chosen.map((document) => ({ ...document, type: document.type || 'application/octet-stream' }));
}
