/*
 * Pairs the dialog's views and its current choice with a callback that opens another view on the
 * same page.
 */
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import { pageController } from '@/quarl/controllers/pageController';
import type * as wire from '@/sdk/wire';

/** What a control needs that switches a dialog to another of its views. */
export function availableViewsOf(page: DialogPageProps) {
  const { availableViews, selectedViewId } = page.dialogStore.dialog;
  // Without a list of views this is an empty object; a list that lacks the selected id gives
  // undefined.
  const selectedViewDescriptor: Partial<wire.ViewDescriptor> | undefined = availableViews
    ? availableViews.find(({ id }) => id === selectedViewId)
    : {};
  return {
    viewDescriptors: availableViews,
    selectedViewDescriptor,
    onOpenView: (viewDescriptor: wire.ViewDescriptor) =>
      pageController.performOpenViewWithConfirmation({ ...page, viewDescriptor }),
  };
}
