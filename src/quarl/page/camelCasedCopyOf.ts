import { engineUtils } from '@/quarl/engine/engineUtils';

const copies = new WeakMap<object, object>();

/** One copy for each document: the engine keeps its references and its drawing while it is given the same tree. */
export function camelCasedCopyOf(document: object | undefined) {
  if (typeof document !== 'object' || !document) return document;
  if (!copies.has(document)) copies.set(document, engineUtils.camelCase(document));
  return copies.get(document);
}
