/*
 * Picks a dialog's document from three sources in turn: Folvo, Yarrow and the template for the
 * view's type. The two markup converters leave their outcome in fields of their own, and resultOf
 * turns these into a document, or logs and shows the error and gives undefined. That undefined is
 * what moves the choice on to the next source.
 */
import { BuildGlobals } from '@/core/manifest/BuildGlobals';
import { serviceFactory } from '@/core/services/serviceFactory';
import { rootStore } from '@/core/stores/rootStore';
import type { QuarlTree } from '@/quarl/document/types';
import { engineUtils } from '@/quarl/engine/engineUtils';
import { type Dialog, Log } from '@/sdk';
import { classicTranspiler } from './classic/classicTranspiler';
import { FolvoXmlToQuarl } from './folvo/FolvoXmlToQuarl';
import { viewIdOf } from './viewIdOf';
import { YarrowV1ToQuarl } from './yarrow/YarrowV1ToQuarl';

/** Makes the document of a view that brings none of its own. */
export const transpiler = {
  generateQuarl(dialog: Dialog): QuarlTree | undefined {
    // Converted even where Folvo wins, so that its errors are told.
    const yarrow = fromYarrow(dialog);
    // Yarrow has already run by now, so when both markups are broken its notice comes before
    // Folvo's.
    return fromFolvo(dialog) ?? yarrow ?? fromTemplate(dialog);
  },
};

function fromYarrow(dialog: Dialog) {
  const markup = dialog.view.yarrowMarkup;
  if (!markup) return undefined;
  // The parser is a static field of the converter class, so it has to be set before perform reads
  // it.
  YarrowV1ToQuarl.xmlParser = serviceFactory.xmlParser;
  const converter = new YarrowV1ToQuarl();
  const defaults = rootStore.sessionStore.getTenantLevelYarrow();
  converter.perform(markup, viewIdOf(dialog), defaults, showError, dialog.view.type);
  const document = resultOf(converter);
  if (document) Log.debug('Success');
  return document;
}

function fromFolvo(dialog: Dialog) {
  const markup = dialog.view.folvoMarkup;
  if (!markup) return undefined;
  FolvoXmlToQuarl.xmlParser = serviceFactory.xmlParser;
  FolvoXmlToQuarl.setClientIsPUM(BuildGlobals.isPUM());
  const converter = new FolvoXmlToQuarl();
  converter.perform(markup, viewIdOf(dialog), showError);
  return resultOf(converter);
}

function fromTemplate(dialog: Dialog) {
  // The last resort: without a template for the type, the dialog gets no document.
  if (classicTranspiler.hasTemplateFor(dialog.view.type)) return classicTranspiler.generateQuarl(dialog);
  Log.error(`No quarl transpiler set up for this view type: ${dialog.view.type}`);
  return undefined;
}

function resultOf({ errorString, quarl }: { errorString?: string; quarl?: QuarlTree }) {
  // No error does not yet mean a document, since Yarrow that is merely unusable leaves both fields
  // unset.
  if (!errorString) return engineUtils.camelCase(quarl);
  Log.error(errorString);
  showError(errorString);
  return undefined;
}

/** The document is made while React draws a page, and the toast must not change in the middle of that. */
const showError = (text: string) => queueMicrotask(() => serviceFactory.notify.showError(text));
