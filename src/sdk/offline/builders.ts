/*
 * Builds the redirections that answer offline actions, and adds the briefcase column to forms.
 * Most builders describe the dialog an action came from and hand it to `nullRedirection`, which
 * lays it over the stock null redirection and says whether the pages read again.
 * `constructParentListDialogRedirection` names a dialog to open instead. The insert functions
 * change the form they are given and return that same object.
 */
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { constructNullRedirection } from '@/sdk/proxy/proxyTools';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import { define, type Full } from './canned/parts';
import { dialogsWithin } from './dialogsWithin';
import * as ids from './ids';
import { OfflineItemsVisitor } from './visitors/OfflineItemsVisitor';

type Source = Full<Omit<wire.ReferringObject, 'type'>>;

/**
 * Fields of the source win over those of the stock referring object, and a field the source leaves
 * out keeps its stock value. A key that is present but undefined still overwrites.
 */
function nullRedirection(tenantId: string, sessionId: string, source: Source, refreshNeeded: boolean) {
  const redirection = constructNullRedirection(tenantId, sessionId);
  return { ...redirection, referringObject: { ...redirection.referringObject, ...source }, refreshNeeded };
}

/**
 * Takes the alias and the action first and returns a builder that needs just the ids of the
 * request. The refresh flag is fixed to true, so the list is read again after the selection has
 * changed.
 */
const afterSelection =
  (dialogAlias: string, actionId: string) => (tenantId: string, sessionId: string, dialogId: string) =>
    nullRedirection(tenantId, sessionId, { dialogMode: 'LIST', dialogAlias, actionId, dialogId }, true);

export const constructAddToBriefcaseNullRedirection = afterSelection(
  'Workpackage_AddToBriefcase_FORM',
  ids.ADD_TO_BRIEFCASE_MENU_ACTION_ID,
);

export const constructRemoveFromBriefcaseNullRedirection = afterSelection(
  'Workpackage_RemoveFromBriefcase_FORM',
  ids.REMOVE_FROM_BRIEFCASE_MENU_ACTION_ID,
);

/**
 * Passes no alias, so the stock one stays. A caller whose action changes the list must ask for the
 * refresh, which is off by default.
 */
export function constructGenericListActionNullRedirection(
  tenantId: string,
  sessionId: string,
  dialogId: string,
  actionId: string,
  refreshNeeded = false,
) {
  return nullRedirection(tenantId, sessionId, { dialogMode: 'LIST', actionId, dialogId }, refreshNeeded);
}

export function constructBriefcaseEnterOfflineDetailsNullRedirection(
  tenantId: string,
  sessionId: string,
  refreshNeeded: boolean,
) {
  // The mode DESTROYED reports the password dialog as ended. One constant serves as both its name
  // and its alias.
  const source: Source = {
    dialogMode: 'DESTROYED',
    dialogName: ids.BRIEFCASE_ENTER_OFFLINE_DETAILS_DIALOG_NAME,
    dialogAlias: ids.BRIEFCASE_ENTER_OFFLINE_DETAILS_DIALOG_NAME,
    dialogId: ids.DOWNLOAD_MANAGER_ENTER_OFFLINE_DETAILS_DIALOG_ID,
  };
  return nullRedirection(tenantId, sessionId, source, refreshNeeded);
}

/** Has the download manager read again: the answer after a download and after every change of mode. */
export function constructExitOfflineModeNullRedirection(tenantId: string, sessionId: string) {
  const source: Source = {
    dialogMode: 'READ',
    dialogAlias: ids.DOWNLOAD_MANAGER_DETAILS_DIALOG_NAME,
    actionId: ids.EXIT_OFFLINE_MODE_MENU_ACTION_ID,
    dialogId: ids.BRIEFCASE_DETAILS_DIALOG_ID,
  };
  return nullRedirection(tenantId, sessionId, source, true);
}

export function contructCancelClickNullRedirection(tenantId: string, sessionId: string, dialogId: string) {
  const source: Source = {
    dialogAlias: '',
    dialogId,
    dialogMode: 'DESTROYED',
    dialogName: '',
    rootDialogId: '',
    dialogProperties: {},
  };
  // The id comes after the spread, so it replaces any that the stock redirection brings.
  return { ...nullRedirection(tenantId, sessionId, source, false), id: 'null_redirection' };
}

/** The answer to a write. One that ends its dialog has the pages beneath read again, so that they show the edit. */
export function constructCreateCommentNullRedirection(
  tenantId: string,
  sessionId: string,
  dialogId: string,
  dialogMode?: 'DESTROYED',
) {
  const name = 'Documents_CreateComment';
  // Without a mode the dialog is not reported as ended: `dialogMode` goes in as undefined and
  // `refreshNeeded` is false.
  const source = { dialogAlias: name, dialogName: name, dialogId, dialogMode };
  return nullRedirection(tenantId, sessionId, source, dialogMode === 'DESTROYED');
}

/** Opens the form in whose list a downloaded item stands. */
export function constructParentListDialogRedirection(
  request: DialogRequest,
  recordId: string,
  dialogId: string,
  persistentId?: string,
): Full<wire.DialogRedirection> {
  const referringObject = {
    type: TypeNames.ReferringWorkbenchTypeName,
    workbenchId: ids.DOWNLOADED_ITEMS_WORKBENCH_ID,
    actionId: 'open',
    dialogProperties: {},
  };
  // The one dialog id fills both `dialogId` and `id`. Tenant and session come from the request, so
  // the redirection belongs to the session that asked.
  return {
    type: TypeNames.DialogRedirectionTypeName,
    dialogId,
    id: dialogId,
    persistentId,
    referringObject,
    refreshNeeded: false,
    dialogMode: 'READ',
    dialogType: ids.EDITOR_DIALOG_MODEL_TYPE,
    recordId,
    sessionId: request.sessionId(),
    tenantId: request.tenantId(),
    viewMode: 'READ',
  };
}

export const constructOfflineLogoutResponse = (sessionId: string) => ({ sessionId, type: ids.SESSION_ID_MODEL_TYPE });

export function insertBriefcaseMetaDataIntoExplicitQueryDialogs(form: wire.Dialog) {
  for (const dialog of dialogsWithin(form))
    if (dialog.type === TypeNames.QueryDialogTypeName && dialog.offlineMode === 'EXPLICIT') addBriefcaseColumn(dialog);
  return form;
}

/**
 * Takes the first child to be the list, without looking at its type. A form without children comes
 * back unchanged.
 */
export function insertBriefcaseMetaDataIntoSelectedItemsDialog(form: wire.Dialog) {
  if (form.children?.[0]) addBriefcaseColumn(form.children[0]);
  return form;
}

function addBriefcaseColumn({ recordDef, view }: wire.Dialog) {
  const propertyName = OfflineItemsVisitor.BRIEFCASE_PROPERTY_NAME;
  const columns = (view as wire.ListView | undefined)?.columns;
  // The column finds its definition by `propertyName`, so both are added or neither is. Since they
  // are pushed into the given dialog, a form that came through here twice would show the column
  // twice; pass a fresh copy.
  if (!recordDef?.propertyDefs || !columns) return;
  recordDef.propertyDefs.push(define.boolean(propertyName));
  columns.push({ propertyName, heading: 'Briefcase', type: 'mokt.api.dialog.Column' });
}
