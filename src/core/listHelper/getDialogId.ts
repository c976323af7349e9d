import type { DialogOwner } from '@/core/utilities/UiValues';

export const getDialogId = (dialogStore: DialogOwner) => dialogStore.dialog.id;
