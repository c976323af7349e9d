/*
 * Builds the document of an ordinary form, a filling view around a single layout with `no-panel`
 * off.
 */
import type { QuarlTree } from '@/quarl/document/types';
import { fillingColumn } from './fillingColumn';

export const formTemplate = (id: string): QuarlTree => ({
  quarl: {
    discriminators: {},
    children: [{ view: { id, style: fillingColumn(), children: [{ layout: { 'no-panel': false } }] } }],
  },
});
