import { type Dialog, Log } from '@/sdk';
import type { QuarlTree } from '../document/types';
import { classicTranspiler } from './classic/classicTranspiler';

/** Makes the document of a view that brings none of its own. */
export const transpiler = {
  generateQuarl: (dialog: Dialog): QuarlTree | undefined => fromTemplate(dialog),
};

function fromTemplate(dialog: Dialog) {
  if (classicTranspiler.hasTemplateFor(dialog.view.type)) return classicTranspiler.generateQuarl(dialog);
  Log.error(`No quarl transpiler set up for this view type: ${dialog.view.type}`);
  return undefined;
}
