import { DialogRequest } from '@/sdk/proxy/DialogRequest';
import type * as wire from '@/sdk/wire';
import { isDialogRedirection, redirect, sessionOf, targetsOf } from './answers';
import { launcherCrumb, menuCrumb, opensAnotherForm } from './BreadCrumbs';
import type { Briefcase } from './Briefcase';
import { constructGenericListActionNullRedirection, constructParentListDialogRedirection } from './builders';
import { dialogsWithin } from './dialogsWithin';
import { BRIEFCASE_COMMENTS_DIALOG_ID, DOWNLOADED_ITEMS_WORKBENCH_ID } from './ids';
import { startsWithBriefcaseRootDialogId } from './predicates';
import { readDialogAsOfflineResponse, readRecordAsVisitorFromRequest, readRecordSetAsVisitor } from './store/reads';

/** Notes the step that the answer to a POST takes, so that an edit made there can be sent along the same way. */
export async function addBreadCrumbs(briefcase: Briefcase, request: DialogRequest, answer: unknown) {
  if (!isDialogRedirection(answer)) return;
  const { breadCrumbs } = briefcase;
  breadCrumbs.explicitAddBreadCrumb(answer);
  if (briefcase.isOnline || startsWithBriefcaseRootDialogId(answer.dialogId)) return;

  if (answer.referringObject?.workbenchId === DOWNLOADED_ITEMS_WORKBENCH_ID) {
    const steps = placeOfItem(briefcase, request)?.breadcrumbs ?? [];
    breadCrumbs.breadCrumb = steps.map((step) =>
      step === steps.at(-1) ? { ...step, dialogId: answer.dialogId } : step,
    );
  } else if (request.isPostWorkbenchActionPath()) {
    const { workbenchId, actionId } = request.deconstructPostWorkbenchActionPath();
    breadCrumbs.breadCrumb = [launcherCrumb(workbenchId, actionId, answer.dialogId)];
  } else if (request.isPostMenuActionPath() && request.dialogId() !== BRIEFCASE_COMMENTS_DIALOG_ID) {
    const targets = targetsOf(request)?.filter((target) => typeof target === 'string');
    const recordIds = targets?.length === 0 ? [answer.recordId ?? ''] : (targets ?? []);
    await addMenuCrumb(briefcase, request, request.deconstructPostMenuActionPath().actionId, recordIds, answer);
  }
}

/** `source` is a request about the dialog on which the action is performed. */
export async function addMenuCrumb(
  { userId, breadCrumbs }: Briefcase,
  source: DialogRequest,
  actionId: string,
  recordIds: string[],
  answer: wire.DialogRedirection,
  shownFormId = answer.referringObject?.rootDialogId,
) {
  const { rootDialogId = '', rootPersistentId } = answer.referringObject ?? {};
  // What an earlier version has stored with a list is the name that its doubles in the form have, too.
  const form = (await readDialogAsOfflineResponse(userId, readOf(source, rootDialogId))).value as Partial<wire.Dialog>;
  const inForm = dialogsWithin(form).find(({ id }) => id === source.dialogId());
  const record = (await readRecordAsVisitorFromRequest(userId, source))?.enclosedJsonObject();
  const shown = inForm ?? (await readRecordSetAsVisitor(userId, source))?.enclosedJsonObject() ?? record;
  const persistentId = shown?.persistentId ?? rootPersistentId;
  if (!persistentId || !opensAnotherForm(answer)) return;
  const way = breadCrumbs.pathTo(shownFormId);
  const formsAbove = Math.max(0, way.length - breadCrumbs.pathTo(rootDialogId).length);
  const place = { formsAbove, sourceRecordId: inForm?.recordId ?? record?.id, formRecordId: form.recordId };
  breadCrumbs.breadCrumb = [...way, menuCrumb(persistentId, actionId, recordIds, answer.dialogId, place)];
}

/** A tap on a downloaded item opens the form in whose list it was picked. */
export function returnParentListDialog(briefcase: Briefcase, request: DialogRequest) {
  const place = briefcase.isOnline ? undefined : placeOfItem(briefcase, request);
  if (!place) {
    const { dialogId, actionId } = request.deconstructPostMenuActionPath();
    return redirect(constructGenericListActionNullRedirection(...sessionOf(request), dialogId, actionId));
  }
  const { id, parentDialogOfflineId, parentDialogPersistentId } = place;
  return redirect(constructParentListDialogRedirection(request, id, parentDialogOfflineId, parentDialogPersistentId));
}

/** A request for the store's readers about another dialog of the same session. It is never sent. */
export const readOf = (request: DialogRequest, dialogId: string) =>
  DialogRequest.createFromGetRequest(
    request.baseUrl(),
    `tenants/${request.tenantId()}/sessions/${request.sessionId()}/dialogs/${encodeURIComponent(dialogId)}/record`,
  );

function placeOfItem({ state }: Briefcase, request: DialogRequest) {
  const recordId = targetsOf(request)?.[0];
  return state.selectedRecordsWithOfflineInfo?.findLast(({ id }) => id === recordId);
}
