import { type Dialog, haveSameContent, TypeNames } from '@/sdk';

/** The documents that the client made itself, as against those that a view came with. */
export const generatedDocuments = new WeakSet<object>();

/** Gives a new model its forerunner's view and definitions if they say the same, so that what was drawn from them stays. */
export function keepUnchangedDefinitions(next: Dialog, previous: Dialog) {
  if (haveSameContent(next.recordDef, previous.recordDef)) next.recordDef = previous.recordDef;
  const { quarlDocument, ...view } = next.view;
  const { quarlDocument: previousDocument, ...previousView } = previous.view;
  if (!haveSameContent(view, previousView)) return;
  // A details view's document follows from the view alone; that of a form or a list also from the dialogs around it.
  const stillHolds =
    view.type === TypeNames.DetailsTypeName && previousDocument && generatedDocuments.has(previousDocument);
  next.view = Object.assign(previous.view, {
    quarlDocument: quarlDocument ?? (stillHolds ? previousDocument : undefined),
  });
}
