/*
 * Switches a dialog to the view in the descriptor, does nothing without one, and lets
 * hardUnlessEdited choose the type of a failure only once the request has failed.
 */
import { serviceFactory } from '@/core/services/serviceFactory';
import type { ViewArguments } from './ActionArguments';
import { hardUnlessEdited } from './hardUnlessEdited';
import { performRequest } from './performRequest';

export async function openView({ viewDescriptor, ...page }: ViewArguments) {
  if (!viewDescriptor) return;
  const { dialogStore, onError } = page;
  const title = serviceFactory.lang.dialog.errors.errorChangingViewTitle;
  await performRequest(
    page,
    () => dialogStore.openView(viewDescriptor),
    (err) => onError({ title, err, type: hardUnlessEdited(dialogStore) }),
  );
}
