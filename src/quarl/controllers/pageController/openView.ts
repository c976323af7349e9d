import { serviceFactory } from '@/core/services/serviceFactory';
import type { ViewArguments } from './ActionArguments';
import { performRequest } from './performRequest';

export async function openView({ viewDescriptor, ...page }: ViewArguments) {
  if (!viewDescriptor) return;
  const title = serviceFactory.lang.dialog.errors.errorChangingViewTitle;
  await performRequest(page, () => page.dialogStore.openView(viewDescriptor), { title, type: 'HARD' });
}
