/*
 * Answers whether a record id is a key of the list's selected records, whatever value it has
 * there.
 */
import type { DialogOwner, UiValues } from '@/core/utilities/UiValues';
import { getSelectedRecords } from './getSelectedRecords';

/**
 * Counts own keys alone, so an id such as 'constructor' isn't found through the prototype.
 */
export const isSelected = (uiStore: UiValues, dialogStore: DialogOwner, recordId: string) =>
  Object.hasOwn(getSelectedRecords(uiStore, dialogStore), recordId);
