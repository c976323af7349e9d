import type { PickedDocument } from './types';

/** A file is held in memory, as text, until it is sent. */
const LARGEST_FILE_MEGABYTES = 100;

/** What a pick gives for the files that the system's dialog answered with. */
export function acceptDocuments(chosen: PickedDocument[], largestMegabytes = LARGEST_FILE_MEGABYTES) {
  const tooLarge = chosen.find(({ size }) => size > largestMegabytes * 1024 * 1024);
  if (tooLarge) throw new Error(`"${tooLarge.name}" is too large. A file can have at most ${largestMegabytes} MB.`);
  if (!chosen.length) return undefined;
  return chosen.map((document) => ({ ...document, type: document.type || 'application/octet-stream' }));
}
