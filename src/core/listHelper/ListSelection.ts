import type { DialogOwner } from '@/core/utilities/UiValues';

export const selectionModes = { single: 'single', multi: 'multi', none: 'none', ignore: 'ignore' } as const;

export type SelectionMode = keyof typeof selectionModes;

/** Record id to true. */
export type SelectedRecords = Record<string, boolean>;

export interface SelectedRange {
  records: SelectedRecords;
  columns: string[];
  /** The list that the range lies in. */
  dialogId?: string;
}

/** What the helpers need of a list's dialog store. */
export interface ListSelection extends DialogOwner {
  selectedRecords: SelectedRecords;
  setRecordSelectionState(recordId: string, isSelected: boolean): void;
  deselectAllRecord(): void;
}
