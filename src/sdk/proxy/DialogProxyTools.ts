import { errorMessage } from '@/sdk/errorMessage';
import { FetchClient } from '@/sdk/http/FetchClient';
import { hasTag } from '@/sdk/models/tagOf';
import { TypeNames } from '@/sdk/TypeNames';
import { JsonClientResponse } from '@/sdk/values/ClientResponse';
import type * as wire from '@/sdk/wire';
import type { OfflineStore } from './OfflineStore';

const fetchClient = new FetchClient();
const dialogsLeftByBack = new Set<string>();
let nullRedirectionCount = 0;

const dialogKey = (tenantId: string, sessionId: string, dialogId: string) => `${tenantId}/${sessionId}/${dialogId}`;

class ProxyTools {
  static readonly isActionParametersModel = hasTag<wire.ActionParameters>(TypeNames.ActionParametersTypeName);
  static readonly isAnnotationModel = hasTag<wire.Annotation>('mokt.api.dialog.Annotation');
  static readonly isLoginModel = hasTag<wire.Login>(TypeNames.LoginTypeName);
  static readonly isPropertyModel = hasTag<wire.Property>(TypeNames.PropertyTypeName);
  static readonly isPropertyDefModel = hasTag<wire.PropertyDef>('mokt.api.dialog.PropertyDef');
  static readonly isRecordModel = hasTag<wire.DataRecord>(TypeNames.RecordTypeName);
  static readonly isRecordSetModel = hasTag<wire.RecordSet>('mokt.api.dialog.RecordSet');
  static readonly isReferringDialogModel = hasTag<wire.ReferringObject>(TypeNames.ReferringDialogTypeName);
  static readonly isSessionModel = hasTag<wire.Session>(TypeNames.SessionTypeName);

  static readonly constructDialogMessageModel = errorMessage;

  /** Start-up hands over the store, whose operations are these tools' own from then on. */
  static setOfflineStore(store: OfflineStore) {
    Object.assign(ProxyTools, store);
  }

  static commonFetchClient() {
    return fetchClient;
  }

  static constructRequestNotValidDuringOfflineMode(operation: string, resourcePath: string) {
    return new JsonClientResponse(
      errorMessage(`${operation} at ${resourcePath} is not valid during offline mode`),
      400,
    );
  }

  static constructNullRedirectionId() {
    return `null_redirection_${Date.now()}_${++nullRedirectionCount}`;
  }

  static constructNullRedirection(
    tenantId: string,
    sessionId: string,
  ): wire.NullRedirection & { referringObject: wire.ReferringObject } {
    return {
      type: TypeNames.NullRedirectionTypeName,
      id: ProxyTools.constructNullRedirectionId(),
      tenantId,
      sessionId,
      referringObject: { type: TypeNames.ReferringDialogTypeName },
    };
  }

  /** Tells the delegates that the DELETE which follows stems from "back". */
  static writeBackActionPerformed(tenantId: string, sessionId: string, dialogId: string) {
    dialogsLeftByBack.add(dialogKey(tenantId, sessionId, dialogId));
  }

  /** Reading ends the mark: offline, the same dialog id comes again. */
  static async readBackActionPerformed(tenantId: string, sessionId: string, dialogId: string) {
    return dialogsLeftByBack.delete(dialogKey(tenantId, sessionId, dialogId));
  }
}

export const DialogProxyTools = ProxyTools as typeof ProxyTools & OfflineStore;
