// No server knows these dialogs and actions: the device answers every request that names one.

export const DOWNLOAD_MANAGER_ROOT_DIALOG_ID = 'briefcase';
/**
 * In the four root and details pairs of this group the details id is the root id plus "_details":
 * "briefcase" gives this one, "briefcase_enter_offline" gives "briefcase_enter_offline_details".
 * One id is therefore often the beginning of another, and a lookup has to compare whole ids, since
 * a prefix test for "briefcase" would match six of them.
 */
export const BRIEFCASE_DETAILS_DIALOG_ID = 'briefcase_details';
export const BRIEFCASE_WORK_PACKAGES_DIALOG_ID = 'briefcase_workPackages';
export const BRIEFCASE_COMMENTS_DIALOG_ID = 'briefcase_comments';
export const DOWNLOAD_MANAGER_ENTER_OFFLINE_ROOT_DIALOG_ID = 'briefcase_enter_offline';
export const DOWNLOAD_MANAGER_ENTER_OFFLINE_DETAILS_DIALOG_ID = 'briefcase_enter_offline_details';
export const MOBILE_COMMENT_IMAGE_NOT_AVAILABLE_ROOT_DIALOG_ID = 'image_not_available';
export const MOBILE_COMMENT_IMAGE_NOT_AVAILABLE_DETAILS_DIALOG_ID = 'image_not_available_details';
export const MOBILE_COMMENT_COMMENT_NOT_AVAILABLE_ROOT_DIALOG_ID = 'comment_not_available';
export const MOBILE_COMMENT_COMMENT_NOT_AVAILABLE_DETAILS_DIALOG_ID = 'comment_not_available_details';
/**
 * Unlike the ids above it shares no prefix with a root dialog, so nothing in its value ties it to
 * the download manager.
 */
export const CANCEL_DOWNLOAD_DIALOG_ID = 'cancelOfflineCrawling';

/**
 * Names are a second key beside the ids and are spelled differently, so neither can be derived
 * from the other. The root names end in "_FORM".
 */
export const DOWNLOAD_MANAGER_ROOT_DIALOG_NAME = 'Download_Manager_FORM';
export const DOWNLOAD_MANAGER_DETAILS_DIALOG_NAME = 'Download_Manager_Details';
export const DOWNLOAD_MANAGER_SELECTED_ITEMS_DIALOG_NAME = 'Download_Manager_SelectedItems';
export const DOWNLOAD_MANAGER_QUEUED_ITEMS_DIALOG_NAME = 'Download_Manager_QueuedItems';
export const BRIEFCASE_ENTER_OFFLINE_DETAILS_DIALOG_NAME = 'Briefcase_EnterOfflineMode';
export const MOBILE_COMMENT_IMAGE_NOT_AVAILABLE_ROOT_DIALOG_NAME = 'MobileComment_ImageNotAvailable_FORM';
export const MOBILE_COMMENT_IMAGE_NOT_AVAILABLE_DETAILS_DIALOG_NAME = 'MobileComment_ImageNotAvailable';
export const MOBILE_COMMENT_COMMENT_NOT_AVAILABLE_ROOT_DIALOG_NAME = 'MobileComment_CommentNotAvailable_FORM';
export const MOBILE_COMMENT_COMMENT_NOT_AVAILABLE_DETAILS_DIALOG_NAME = 'MobileComment_CommentNotAvailable';
/**
 * Here the root name is the list's name plus "_FORM". The "p" is small, while the id
 * "briefcase_workPackages" has a capital one; a comparison that respects case needs each spelling
 * as it stands.
 */
export const WORK_PACKAGES_ROOT_DIALOG_NAME = 'Workpackage_General_FORM';
export const WORK_PACKAGES_LIST_DIALOG_NAME = 'Workpackage_General';

/**
 * Differs from the root dialog id "briefcase" only in its capital letter, so ignoring case would
 * mix up an action with a dialog.
 */
export const BRIEFCASE_WORKBENCH_ACTION_ID = 'Briefcase';
export const ADD_TO_BRIEFCASE_MENU_ACTION_ID = 'alias_AddToBriefcase';
export const REMOVE_FROM_BRIEFCASE_MENU_ACTION_ID = 'alias_RemoveFromBriefcase';
export const SETTINGS_ACTION_ID = 'settings';
export const DOWNLOAD_SELECTED_ITEMS_ACTION_ID = 'downloadSelectedItems';
export const CLEAR_OFFLINE_CACHE_ACTION_ID = 'clearOfflineCache';
export const ENTER_OFFLINE_MODE_MENU_ACTION_ID = 'alias_EnterOfflineMode';
export const EXIT_OFFLINE_MODE_MENU_ACTION_ID = 'alias_ExitOfflineMode';
/**
 * Begins with the whole of "alias_ExitOfflineMode". Code that tells the two apart must test for
 * equality: a prefix test for the plain exit would also accept the one that discards changes.
 */
export const EXIT_OFFLINE_MODE_AND_DISCARD_CHANGES_MENU_ACTION_ID = 'alias_ExitOfflineModeAndDiscardChanges';
export const REMOVE_EDITED_RECORD_MENU_ACTION_ID = 'alias_RemoveEditedRecord';

/** In the download manager's record, before the names of what "Sync" has replaced. */
export const REPLACED_PREFIX = 'replaced.';

/** Before those of what the server has stored with other values than the forms had shown. */
export const SUGGESTED_PREFIX = 'suggested.';

/** The workbench that a form opened from the list of downloaded items claims to come from. */
export const DOWNLOADED_ITEMS_WORKBENCH_ID = 'Briefcase Manager';

export const EDITOR_DIALOG_MODEL_TYPE = 'mokt.api.dialog.EditorDialog';
export const RECORD_SET_MODEL_TYPE = 'mokt.api.dialog.RecordSet';
export const SESSION_ID_MODEL_TYPE = 'mokt.api.dialog.SessionId';
