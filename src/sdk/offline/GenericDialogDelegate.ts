import type { DialogDelegate } from '@/sdk/proxy/DialogDelegate';

/** The briefcase's link in the delegate chain. It answers nothing, so every request goes on to the server. */
export class GenericDialogDelegate implements DialogDelegate {
  async initialize() {}

  async isAnyUserInBriefcaseMode() {
    return false;
  }

  async isUserInBriefcaseMode() {
    return false;
  }
}
