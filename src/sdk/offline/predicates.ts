/*
 * Answers yes-or-no questions about dialog ids, dialog requests and answers received, by comparing
 * them with the constants in `ids`. Two small factories take the wanted id and return the finished
 * predicate, so most exports are one call each. Requests are asked about their own path, while
 * models are told apart by their tag. Nothing here keeps state, so the predicates can be called in
 * any order.
 */
import { hasTag, tagOf } from '@/sdk/models/tagOf';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import type * as wire from '@/sdk/wire';
import * as ids from './ids';

/**
 * Compares the whole id, case included, so a longer id that merely begins with the wanted one does
 * not match.
 */
const isId = (wanted: string) => (dialogId: string) => dialogId === wanted;

export const isOfflineBriefcaseDialogId = isId(ids.DOWNLOAD_MANAGER_ROOT_DIALOG_ID);
export const isOfflineBriefcaseDetailsDialogId = isId(ids.BRIEFCASE_DETAILS_DIALOG_ID);
export const isOfflineBriefcaseSelectedItemsDialogId = isId(ids.BRIEFCASE_WORK_PACKAGES_DIALOG_ID);
export const isBriefcaseEnterOfflineDialogId = isId(ids.DOWNLOAD_MANAGER_ENTER_OFFLINE_ROOT_DIALOG_ID);
export const isBriefcaseEnterOfflineDetailsDialogId = isId(ids.DOWNLOAD_MANAGER_ENTER_OFFLINE_DETAILS_DIALOG_ID);

/**
 * The root id itself passes too, so whoever must tell it from longer ids has to test for equality
 * first.
 */
export const startsWithBriefcaseRootDialogId = (dialogId: string) =>
  dialogId.startsWith(ids.DOWNLOAD_MANAGER_ROOT_DIALOG_ID);

const isAction = (actionId: string) => (request: DialogRequest) => request.isPostMenuActionPathWithActionId(actionId);

export const isSelectedItemsAddToBriefcaseMenuActionRequest = isAction(ids.ADD_TO_BRIEFCASE_MENU_ACTION_ID);
export const isSelectedItemsRemoveFromBriefcaseMenuActionRequest = isAction(ids.REMOVE_FROM_BRIEFCASE_MENU_ACTION_ID);
export const isSettingsRequest = isAction(ids.SETTINGS_ACTION_ID);
export const isDownloadSelectedItemsRequest = isAction(ids.DOWNLOAD_SELECTED_ITEMS_ACTION_ID);
export const isClearOfflineCacheRequest = isAction(ids.CLEAR_OFFLINE_CACHE_ACTION_ID);
export const isEnterOfflineModeMenuActionRequest = isAction(ids.ENTER_OFFLINE_MODE_MENU_ACTION_ID);
export const isExitOfflineModeMenuActionRequest = isAction(ids.EXIT_OFFLINE_MODE_MENU_ACTION_ID);
export const isRemoveEditedRecordModeMenuActionRequest = isAction(ids.REMOVE_EDITED_RECORD_MENU_ACTION_ID);
export const isExitOfflineModeAndDiscardChangesMenuActionRequest = isAction(
  ids.EXIT_OFFLINE_MODE_AND_DISCARD_CHANGES_MENU_ACTION_ID,
);

export const isBriefcaseWorkbenchActionRequest = (request: DialogRequest) =>
  request.isPostWorkbenchActionPathWithActionId(ids.BRIEFCASE_WORKBENCH_ACTION_ID);

/**
 * Goes by the dialog id, unlike the predicates built with `isAction`, so a match does not tell
 * which action was chosen.
 */
export const isBriefcaseRecordsMenuActionRequest = (request: DialogRequest) =>
  request.isPostMenuActionPathWithDialogId(ids.DOWNLOAD_MANAGER_ROOT_DIALOG_ID);

export const isOfflineBriefcaseCommentsRecordSetRequest = (request: DialogRequest) =>
  request.isPostRecordsPathWithDialogId(ids.BRIEFCASE_COMMENTS_DIALOG_ID);

export const isOfflineBriefcaseSelectedItemsRequest = (request: DialogRequest) =>
  request.isPostRecordsPathWithDialogId(ids.BRIEFCASE_WORK_PACKAGES_DIALOG_ID);

export const isRootDialog = hasTag<wire.Dialog>(ids.EDITOR_DIALOG_MODEL_TYPE);

/**
 * The tag check must come first: it narrows the unknown value, so that `dialogName` can be read.
 */
export const isSelectedItemsRootDialog = (value: unknown) =>
  isRootDialog(value) && value.dialogName === ids.WORK_PACKAGES_ROOT_DIALOG_NAME;

/**
 * Both must hold, so false may be due to the request alone and does not prove that the value is no
 * record set.
 */
export const isSelectedItemsListRecordSet = (request: DialogRequest, value: unknown): value is wire.RecordSet =>
  request.isPostRecordsPath() && tagOf(value) === ids.RECORD_SET_MODEL_TYPE;
