/*
 * Switches a dialog to the view it is given, by way of `performRequest`; without a view descriptor
 * nothing is sent. The error's type is worked out when the failure arrives, not when the request
 * starts.
 */
import { serviceFactory } from '@/core/services/serviceFactory';
import type { ViewArguments } from '@/quarl/controllers/pageController/actions/ActionArguments';
import { hardUnlessEdited } from '@/quarl/controllers/pageController/records/hardUnlessEdited';
import { performRequest } from '@/quarl/controllers/pageController/requests/performRequest';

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
