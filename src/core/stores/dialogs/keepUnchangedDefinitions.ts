import { type Dialog, haveSameContent } from '@/sdk';

/** Gives a new model its forerunner's view and definitions if they say the same, so that what was drawn from them stays. */
export function keepUnchangedDefinitions(next: Dialog, previous: Dialog) {
  if (haveSameContent(next.recordDef, previous.recordDef)) next.recordDef = previous.recordDef;
  // A generated document follows from the whole dialog, so it is not taken over with the view.
  const { quarlDocument, ...view } = next.view;
  const { quarlDocument: _, ...previousView } = previous.view;
  if (haveSameContent(view, previousView)) next.view = Object.assign(previous.view, { quarlDocument });
}
