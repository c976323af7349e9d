import { constants } from '@/core/constants';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { UiStore } from '@/core/stores/UiStore';
import { SdkBusyStatus } from '@/core/utilities/SdkBusyStatus';

const { GLOBAL_SDK_BUSY } = constants.ui;

export type BusyTexts = NonNullable<ConstructorParameters<typeof SdkBusyStatus>[1]>;

/** Marks a UI object as busy, or changes what its overlay says. Answers whether it was busy before. */
export function setGloballyBusy(uiObjectId: string, uiStore: UiStore, texts: BusyTexts = {}) {
  const holder = uiStore.getValueForUIObject<{ status: SdkBusyStatus } | null>(uiObjectId, GLOBAL_SDK_BUSY);
  const status = new SdkBusyStatus(uiObjectId, texts, holder?.status, serviceFactory.lang);
  if (!holder) uiStore.setValueForUIObject(uiObjectId, GLOBAL_SDK_BUSY, { status }, false);
  else if (status.differsFrom(holder.status)) uiStore.asTransaction(() => (holder.status = status));
  return Boolean(holder);
}
