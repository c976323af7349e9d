import { errorMessage } from '@/sdk/errorMessage';
import { FetchClient } from '@/sdk/http/FetchClient';
import { hasTag } from '@/sdk/models/tagOf';
import { TypeNames } from '@/sdk/TypeNames';
import { JsonClientResponse } from '@/sdk/values/ClientResponse';
import type * as wire from '@/sdk/wire';

const fetchClient = new FetchClient();
const dialogsLeftByBack = new Set<string>();
let nullRedirectionCount = 0;

const dialogKey = (tenantId: string, sessionId: string, dialogId: string) => `${tenantId}/${sessionId}/${dialogId}`;

export const isRecordModel = hasTag<wire.DataRecord>(TypeNames.RecordTypeName);
export const isSessionModel = hasTag<wire.Session>(TypeNames.SessionTypeName);

export const commonFetchClient = () => fetchClient;

/** Users read this wherever they press what was not downloaded. The second line is for whoever they ask about it. */
export function constructRequestNotValidDuringOfflineMode(operation: string, resourcePath: string) {
  const details = `${operation} at ${withoutSessionId(resourcePath)} is not valid during offline mode`;
  return new JsonClientResponse(errorMessage(`This is not possible offline.\n${details}`), 400);
}

/** A path that users may see. The session's id opens all that they can reach. */
export const withoutSessionId = (resourcePath: string) => resourcePath.replace(/\bsessions\/[^/]+/, 'sessions/***');

export const constructNullRedirectionId = () => `null_redirection_${Date.now()}_${++nullRedirectionCount}`;

export function constructNullRedirection(
  tenantId: string,
  sessionId: string,
): wire.NullRedirection & { referringObject: wire.ReferringObject } {
  return {
    type: TypeNames.NullRedirectionTypeName,
    id: constructNullRedirectionId(),
    tenantId,
    sessionId,
    referringObject: { type: TypeNames.ReferringDialogTypeName },
  };
}

/** Tells the delegates that the DELETE which follows stems from "back". */
export function writeBackActionPerformed(tenantId: string, sessionId: string, dialogId: string) {
  dialogsLeftByBack.add(dialogKey(tenantId, sessionId, dialogId));
}

/** Reading ends the mark: offline, the same dialog id comes again. */
export async function readBackActionPerformed(tenantId: string, sessionId: string, dialogId: string) {
  return dialogsLeftByBack.delete(dialogKey(tenantId, sessionId, dialogId));
}

// For documents and products that build on this; nothing here calls these.

export const constructDialogMessageModel = errorMessage;
export const isActionParametersModel = hasTag<wire.ActionParameters>(TypeNames.ActionParametersTypeName);
export const isAnnotationModel = hasTag<wire.Annotation>('mokt.api.dialog.Annotation');
export const isLoginModel = hasTag<wire.Login>(TypeNames.LoginTypeName);
export const isPropertyModel = hasTag<wire.Property>(TypeNames.PropertyTypeName);
export const isPropertyDefModel = hasTag<wire.PropertyDef>('mokt.api.dialog.PropertyDef');
export const isRecordSetModel = hasTag<wire.RecordSet>('mokt.api.dialog.RecordSet');
export const isReferringDialogModel = hasTag<wire.ReferringObject>(TypeNames.ReferringDialogTypeName);
