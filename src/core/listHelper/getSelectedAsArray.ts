import type { DialogOwner, UiValues } from '@/core/utilities/UiValues';
import { getSelectedRecords } from './getSelectedRecords';

export const getSelectedAsArray = (uiStore: UiValues, dialogStore: DialogOwner) =>
  Object.keys(getSelectedRecords(uiStore, dialogStore));
