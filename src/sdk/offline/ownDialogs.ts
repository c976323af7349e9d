/*
 * Answers requests for the dialogs that the device itself provides. Opening one yields a
 * redirection that bears a root dialog id; reading that id yields a form, in which the named
 * children are given ids of their own; the records of some of these children are then read by such
 * an id. Redirections and forms take their session from the request, and undefined tells the
 * caller that a dialog is not among these.
 */
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { DialogRedirectionVisitor, DialogVisitor, RecordVisitor } from '@/sdk/visitors';
import type * as wire from '@/sdk/wire';
import { inSessionOf, ok, redirect, sessionOf } from './answers';
import type { Briefcase } from './Briefcase';
import * as canned from './canned';
import * as ids from './ids';

/** Opens the download manager. */
export const performBriefcaseWorkbenchActionRequest = (request: DialogRequest) =>
  open(request, canned.Download_Manager_FORM_REDIRECTION.copyOfResponse(), ids.DOWNLOAD_MANAGER_ROOT_DIALOG_ID);

/** Opens the form for the offline password. */
export const performSettingsRequest = (request: DialogRequest) =>
  open(
    request,
    canned.Download_Manager_EnterOfflineMode_REDIRECTION.copyOfResponse(),
    ids.DOWNLOAD_MANAGER_ENTER_OFFLINE_ROOT_DIALOG_ID,
  );

/** Nothing when the dialog is a server's. */
export function readOwnDialog(request: DialogRequest) {
  switch (request.dialogId()) {
    case ids.DOWNLOAD_MANAGER_ROOT_DIALOG_ID:
      return serve(request, canned.Download_Manager_FORM.copyOfResponse(), {
        [ids.DOWNLOAD_MANAGER_DETAILS_DIALOG_NAME]: ids.BRIEFCASE_DETAILS_DIALOG_ID,
        [ids.DOWNLOAD_MANAGER_SELECTED_ITEMS_DIALOG_NAME]: ids.BRIEFCASE_WORK_PACKAGES_DIALOG_ID,
        [ids.DOWNLOAD_MANAGER_QUEUED_ITEMS_DIALOG_NAME]: ids.BRIEFCASE_COMMENTS_DIALOG_ID,
      });
    case ids.DOWNLOAD_MANAGER_ENTER_OFFLINE_ROOT_DIALOG_ID:
      return serve(request, canned.Download_Manager_EnterOfflineMode_FORM.copyOfResponse(), {
        [ids.BRIEFCASE_ENTER_OFFLINE_DETAILS_DIALOG_NAME]: ids.DOWNLOAD_MANAGER_ENTER_OFFLINE_DETAILS_DIALOG_ID,
      });
    default:
      return undefined;
  }
}

/** Nothing when the dialog is a server's. */
export function readOwnRecord({ status, state, userId }: Briefcase, request: DialogRequest) {
  switch (request.dialogId()) {
    case ids.BRIEFCASE_DETAILS_DIALOG_ID: {
      const record = status.copyAsJsonObject();
      // The replaced properties come last, after those of the status, and none are added while
      // state.replaced is unset. The spreads make a new object and a new list, so neither the
      // record nor the state is changed here.
      return ok({ ...record, properties: [...record.properties, ...(state.replaced ?? [])] });
    }
    case ids.DOWNLOAD_MANAGER_ENTER_OFFLINE_DETAILS_DIALOG_ID: {
      const record = canned.Download_Manager_EnterOfflineMode_RECORD.copyOfResponse();
      RecordVisitor.visitAndSetPropertyValueAt(record, 'P_USERID', userId);
      return ok(record);
    }
    case ids.MOBILE_COMMENT_IMAGE_NOT_AVAILABLE_DETAILS_DIALOG_ID:
      return ok(canned.MobileComment_ImageNotAvailable_RECORD.copyOfResponse());
    case ids.MOBILE_COMMENT_COMMENT_NOT_AVAILABLE_DETAILS_DIALOG_ID:
      return ok(canned.MobileComment_CommentNotAvailable_RECORD.copyOfResponse());
    default:
      return undefined;
  }
}

function open(request: DialogRequest, redirection: wire.DialogRedirection, dialogId: string) {
  DialogRedirectionVisitor.propagateDialogId(redirection, dialogId);
  return redirect(inSessionOf(request, redirection));
}

function serve(request: DialogRequest, form: wire.Dialog, childIds: Record<string, string>) {
  const visitor = new DialogVisitor(form);
  visitor.propagateTenantIdAndSessionId(...sessionOf(request));
  // The form gets the id that was asked for, which is the one that open() has put into its
  // redirection. The visitor works on the form in place, so it is the form itself that is
  // returned.
  visitor.visitAndSetId(request.dialogId());
  for (const [name, id] of Object.entries(childIds)) visitor.visitChildAtNameAndSetId(name, id);
  return ok(form);
}
