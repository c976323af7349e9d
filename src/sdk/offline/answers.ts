/*
 * Wraps values as client responses for offline answers, with the status code telling a value, a
 * redirection and a refusal apart, and reads ids and targets out of requests. `valueOf` counts
 * codes below 400 as success, so a redirection passes there while a refusal throws.
 */
import { errorMessage } from '@/sdk/errorMessage';
import { hasTag } from '@/sdk/models/tagOf';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { constructRequestNotValidDuringOfflineMode } from '@/sdk/proxy/proxyTools';
import { TypeNames } from '@/sdk/TypeNames';
import { JsonClientResponse } from '@/sdk/values';
import type * as wire from '@/sdk/wire';

export const ok = (value: unknown) => new JsonClientResponse(value, 200);

export const redirect = (redirection: wire.Redirection) => new JsonClientResponse(redirection, 303);

export const refuse = (message: string) => new JsonClientResponse(errorMessage(message), 400);

export const refuseOffline = (operation: string, request: DialogRequest) =>
  constructRequestNotValidDuringOfflineMode(operation, request.resourcePath());

/**
 * Tenant first, then session, so that the pair can be spread into functions that begin with both,
 * as the redirection builders do.
 */
export const sessionOf = (request: DialogRequest) => [request.tenantId(), request.sessionId()] as const;

/** A stored redirection names the session in which it was captured. */
export const inSessionOf = <Json extends wire.Redirection>(request: DialogRequest, redirection: Json): Json => ({
  ...redirection,
  tenantId: request.tenantId(),
  sessionId: request.sessionId(),
});

/**
 * Undefined when the request has no body or its body names no targets, so a caller must cope with
 * that.
 */
export const targetsOf = (request: DialogRequest) => (request.body() as wire.ActionParameters | undefined)?.targets;

/** The ids that name a record. A form that creates one has the id "null". */
export const recordIdsIn = (ids: readonly unknown[] = []) =>
  ids.filter((id): id is string => typeof id === 'string' && id !== '' && id !== 'null');

export const isDialogRedirection = hasTag<wire.DialogRedirection>(TypeNames.DialogRedirectionTypeName);
