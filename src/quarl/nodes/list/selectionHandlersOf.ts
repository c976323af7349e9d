/*
 * Turns what the user does with rows into changes of the selection and, for a plain tap, into the
 * default action. The handlers share the page's dialog store and UI store. Those for one row leave
 * the change to listHelper, while those for several rows mark the records in the dialog store
 * first and then pass the selection on. Whether the list is in selection mode is asked at each
 * call, as it decides between toggling and acting.
 */
import { action } from 'mobx';
import { constants } from '@/core/constants';
import { listHelper } from '@/core/listHelper';
import { serviceFactory } from '@/core/services/serviceFactory';
import { pageController } from '@/quarl/controllers/pageController';
import { isMeantForFormerRow } from '@/quarl/controllers/pageController/menuActions';
import type { ClientType, ListProps } from '@/quarl/platform/listProps';
import type { ListPage } from './ListPage';

/**
 * What taps, long presses and ranges do. Each is one transaction, so a row whose state stays is not drawn. A row without
 * an id, such as a total, is no record to act on.
 */
export function selectionHandlersOf(page: ListPage) {
  const { dialogStore, uiStore } = page;
  const isSelecting = () => pageController.getSelectionMode(dialogStore, uiStore);
  // A desktop may select several rows in any list, other clients only where the list has actions
  // for several.
  const modeOf = (clientType?: ClientType) =>
    clientType === 'DESKTOP' || dialogStore.hasMultiSelectActions() ? 'multi' : 'single';

  const onChooseItem: ListProps['onChooseItem'] = action((recordId, toggle, clientType, modifiers) => {
    if (!recordId) return;
    if (toggle || isSelecting()) {
      if (isMeantForFormerRow(dialogStore, [recordId])) return;
      return listHelper.toggleSelectedRecord(uiStore, dialogStore, recordId, modeOf(clientType));
    }
    const { id, defaultActionId } = dialogStore.dialog;
    // An override kept under this dialog's id wins over the dialog's own default. With neither,
    // the tap only selects the row.
    const override = uiStore.getValueForUIObject(id, constants.ui.LIST_OVERRIDE_DEFAULT_ACTION_ID);
    const actionId = override || defaultActionId;
    // Selected first, a row that has just come beneath the finger would pass for one that the page's menu is about.
    if (actionId)
      pageController.performActionWithConfirmation({ ...page, actionId, selectedArray: [recordId], modifiers });
    listHelper.selectRecord(uiStore, dialogStore, recordId, 'single');
  });

  /** The row's menu follows, and is about no other row. */
  const onSelectItem: ListProps['onSelectItem'] = action((recordId, keep, clientType) => {
    // A press on a row without an id clears the selection, unless the selection is to be kept or
    // selection mode is on.
    if (!recordId && (keep || isSelecting())) return;
    if (!recordId) return listHelper.clearSelectedRecords(uiStore, dialogStore);
    listHelper.selectRecord(uiStore, dialogStore, recordId, keep || isSelecting() ? modeOf(clientType) : 'single');
  });

  const onChooseItems: ListProps['onChooseItems'] = action((selection) => {
    // Copied before the store is emptied, so the entries survive even if the caller passed the
    // store's own selection.
    const chosen = { ...selection };
    dialogStore.deselectAllRecord();
    for (const [id, isSelected] of Object.entries(chosen)) dialogStore.setRecordSelectionState(id, isSelected);
    listHelper.selectRecords(uiStore, dialogStore, chosen);
  });

  const onSelectMultipleItems: ListProps['onSelectMultipleItems'] = action((index) => {
    const { records, lastRecordSelected, selectedRecordCount } = dialogStore;
    const last = selectedRecordCount > 0 ? records.findIndex(({ id }) => id === lastRecordSelected) : index - 1;
    // The run leaves out the row selected last, which is marked already. From row 2 to row 5 it is
    // 3, 4, 5; from row 5 back to row 2 it is 2, 3, 4. With nothing selected, last is index - 1,
    // so the run is the chosen row alone.
    const run = last > index ? records.slice(index, last) : records.slice(last + 1, index + 1);
    for (const { id } of run) dialogStore.setRecordSelectionState(id, true);
    listHelper.selectRecords(uiStore, dialogStore, { ...dialogStore.selectedRecords });
  });

  const onSelectRange: ListProps['onSelectRange'] = (range) => {
    // The range is kept for the whole form, together with the id of the section it lies in, so the
    // sections of a form share one range.
    const form = dialogStore.parentDialogStore ?? dialogStore;
    listHelper.selectRange(uiStore, form, { ...range, dialogId: dialogStore.dialog.id });
    serviceFactory.clipboard.performClipboardCopy(dialogStore, Object.keys(range.records), range.columns, false);
  };

  return {
    onChooseItem,
    onSelectItem,
    onChooseItems,
    onSelectMultipleItems,
    onSelectRange,
    onChooseNone: () => listHelper.clearSelectedRecords(uiStore, dialogStore),
    isRecordSelected: (recordId: string) => dialogStore.isRecordSelected(recordId),
  };
}
