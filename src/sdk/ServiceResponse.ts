import { DialogMessageCode } from './enums';
import { DefaultModelUtil } from './models';
import { tagOf } from './models/tagOf';
import { failureOf } from './refusals';
import type { ClientResponse } from './values/ClientResponse';
import { hasMembers } from './values/objects';

/** Turns one answer into a model, or into a failure that is the server's message as it was sent. */
export class ServiceResponse<Model> {
  constructor(
    readonly clientResponse: ClientResponse,
    readonly onLogout?: (() => void) | null,
  ) {}

  get hasError() {
    return this.clientResponse.statusCode >= 400;
  }

  /** `expectedTag` says what the answer is if it has no type tag of its own, or is empty. */
  async responseValue(expectedTag?: string) {
    await this.assertNoError();
    return this.fullfillJsonToModel(expectedTag);
  }

  async assertNoError() {
    if (this.hasError) this.handleError();
  }

  private handleError() {
    if (!this.validateSessionExists()) this.onLogout?.();
    throw failureOf(this.clientResponse);
  }

  private validateSessionExists() {
    const { value } = this.clientResponse;
    return !(hasMembers(value) && value.code === DialogMessageCode.NO_SESSION);
  }

  private fullfillJsonToModel(expectedTag?: string) {
    const { value } = this.clientResponse;
    const isUntagged = expectedTag && !tagOf(value);
    return DefaultModelUtil.jsonToModel(isUntagged ? { ...(value as object), type: expectedTag } : value) as Model;
  }

  // For documents and products that build on this; nothing here calls these.

  get hasValue() {
    return this.clientResponse.statusCode >= 200 && this.clientResponse.statusCode < 300;
  }

  get hasRedirection() {
    return this.clientResponse.statusCode >= 300 && !this.hasError;
  }

  responseValueOrRedirect() {
    return this.responseValue();
  }
}
