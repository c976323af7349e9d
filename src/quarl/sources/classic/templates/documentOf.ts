/*
 * Wraps the given nodes as the top level of a document with the default version.
 */
import { QuarlDocument } from '@/quarl/document/QuarlDocument';
import type { QuarlNodeData, QuarlTree } from '@/quarl/document/types';

export const documentOf = (...children: QuarlNodeData[]): QuarlTree => ({
  quarl: { version: QuarlDocument.DEFAULT_VERSION, discriminators: {}, children },
});
