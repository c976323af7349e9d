// The dialog server's names for the product's forms and their children.
export const WORKPACKAGE_FORM_ALIAS = 'Workpackage_General_FORM';
/**
 * A list or details alias names a child of a form, and the form's own alias ends in "_FORM". The
 * strings must match the server's letter for letter; the constants' names are free.
 */
export const WORKPACKAGE_LIST_ALIAS = 'Workpackage_General';

export const WORKPACKAGE_DOCUMENTS_FORM_ALIAS = 'Workpackage_Documents_FORM';
export const WORKPACKAGE_DOCUMENTS_DETAILS_ALIAS = 'Workpackage_Documents_Properties';
export const WORKPACKAGE_DOCUMENTS_LIST_ALIAS = 'Workpackage_Documents_Documents';

/**
 * "Tags" here belongs to a work package, while the "Tag" aliases further down are forms of their
 * own.
 */
export const WORKPACKAGE_TAGS_FORM_ALIAS = 'Workpackage_Tags_FORM';
export const WORKPACKAGE_TAGS_DETAILS_ALIAS = 'Workpackage_Tags_Properties';
export const WORKPACKAGE_TAGS_LIST_ALIAS = 'Workpackage_Tags_Tags';

export const BRIEFCASE_ENTER_OFFLINE_MODE_FORM_ALIAS = 'Download_Manager_EnterOfflineMode_FORM';
/**
 * The prefix differs from that of its form, "Download_Manager", so a child's alias cannot be
 * derived from the form's.
 */
export const BRIEFCASE_ENTER_OFFLINE_MODE_DETAILS_ALIAS = 'Briefcase_EnterOfflineMode';

/**
 * What the code calls briefcase is "Download_Manager" to the server.
 */
export const BRIEFCASE_FORM_ALIAS = 'Download_Manager_FORM';
export const BRIEFCASE_DETAILS_ALIAS = 'Download_Manager_Details';
export const BRIEFCASE_WORKPACKAGE_LIST_ALIAS = 'Download_Manager_SelectedItems';
/**
 * The server's name speaks of queued items, the constant of mobile comments.
 */
export const BRIEFCASE_MOBILE_COMMENT_LIST_ALIAS = 'Download_Manager_QueuedItems';

export const FILES_FILE_NOT_AVAILABLE_FORM_ALIAS = 'Files_FileNotAvailable_FORM';
export const FILES_FILE_NOT_AVAILABLE_DETAILS_ALIAS = 'Files_FileNotAvailable';

export const MOBILE_COMMENT_FORM_ALIAS = 'MobileComment_Details_FORM';
export const MOBILE_COMMENT_DETAILS_ALIAS = 'MobileComment_Details_Properties';

export const MOBILE_COMMENT_COMMENT_NOT_AVAILABLE_FORM_ALIAS = 'MobileComment_CommentNotAvailable_FORM';
export const MOBILE_COMMENT_COMMENT_NOT_AVAILABLE_DETAILS_ALIAS = 'MobileComment_CommentNotAvailable';

export const MOBILE_COMMENT_IMAGE_NOT_AVAILABLE_FORM_ALIAS = 'MobileComment_ImageNotAvailable_FORM';
export const MOBILE_COMMENT_IMAGE_NOT_AVAILABLE_DETAILS_ALIAS = 'MobileComment_ImageNotAvailable';

export const DOCUMENTS_CREATE_COMMENT_FORM_ALIAS = 'Documents_CreateComment_FORM';
/**
 * This details child has the form's name without "_FORM", whereas others add "_Properties".
 */
export const DOCUMENTS_CREATE_COMMENT_DETAILS_ALIAS = 'Documents_CreateComment';

export const TAG_CREATE_COMMENT_FORM_ALIAS = 'Tag_CreateComment_FORM';
export const TAG_CREATE_COMMENT_DETAILS_ALIAS = 'Tag_CreateComment';

export const TAG_DETAILS_FORM_ALIAS = 'Tag_Details_FORM';
/**
 * The first "DETAILS" is part of the form's name, the second marks the child.
 */
export const TAG_DETAILS_DETAILS_ALIAS = 'Tag_Details_Properties';
export const TAG_DETAILS_DOCUMENTS_LIST_ALIAS = 'Tag_Details_Documents';
